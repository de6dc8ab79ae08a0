/**
 * Reloads the page, which runs the app from its entry again.
 */
type Facility = typeof import('./restart')

export const restart: Facility['restart'] = async () => window.location.reload()
