/**
 * Without a name, CONFIG chooses the settings file, or else "local".
 */
export function loadSettings(name?: string): Record<string, string>
