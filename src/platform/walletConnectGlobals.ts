// What the WalletConnect SDK looks for among a phone's globals. Its own package for this would also
// replace the app's `URL`, in the middle of a run.
import NetInfo from '@react-native-community/netinfo'
import { Buffer } from 'buffer'
import { Platform } from 'react-native'
import { appInfo } from 'src/platform/appInfo'

globalThis.Buffer ??= Buffer
// The relay admits the apps that a project lists, and the SDK reconnects when the network is back.
Object.assign(globalThis, { Application: { applicationId: appInfo.bundleId }, NetInfo, Platform })
