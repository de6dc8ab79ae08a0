import { LaunchArguments } from 'react-native-launch-arguments'

/** The named arguments with which a test or a developer launched the app. */
export const launchArguments = (): Record<string, string | undefined> => LaunchArguments.value()
