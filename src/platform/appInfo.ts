import * as Application from 'expo-application'

export interface AppInfo {
  name: string
  version: string
  buildNumber: string
  bundleId: string
}

/** What the installed app says of itself. */
export const appInfo: AppInfo = {
  name: Application.applicationName ?? '',
  version: Application.nativeApplicationVersion ?? '',
  buildNumber: Application.nativeBuildVersion ?? '',
  bundleId: Application.applicationId ?? '',
}
