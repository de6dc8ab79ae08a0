import { LaunchArguments } from 'react-native-launch-arguments'

/**
 * The named arguments with which a test or a developer launched the app. For test builds alone: on Android
 * they may come from any app, as whatever it has put into the intent.
 */
export const launchArguments = (): Record<string, string | undefined> => LaunchArguments.value()
