import { cacheDirectory, documentDirectory } from 'expo-file-system/legacy'
import { Platform } from 'react-native'

const pathOf = (uri: string | null) => (uri ?? '').replace(/^file:\/\//, '').replace(/\/$/, '')

/** Kept for good, and backed up with the phone. */
export const documentsDirectory = pathOf(documentDirectory)
/** The system may empty it when space runs short. */
export const cachesDirectory = pathOf(cacheDirectory)
/**
 * Where earlier versions left their log: iOS's temporary folder, and the app's files on Android's shared
 * storage. The library names neither, so they are found from the documents.
 */
export const legacyLogDirectory =
  Platform.OS === 'ios'
    ? documentsDirectory.replace(/Documents$/, 'tmp')
    : documentsDirectory.replace(/^\/data\/user\/(\d+)/, '/storage/emulated/$1/Android/data')
