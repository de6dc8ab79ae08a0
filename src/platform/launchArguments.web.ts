/** A page is not launched with arguments; what a test changes comes with the page's settings. */
export const launchArguments: typeof import('./launchArguments').launchArguments = () => ({})
