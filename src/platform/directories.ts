import { cacheDirectory, documentDirectory } from 'expo-file-system/legacy'

const pathOf = (uri: string | null) => (uri ?? '').replace(/^file:\/\//, '').replace(/\/$/, '')

/** Kept for good, and backed up with the phone. */
export const documentsDirectory = pathOf(documentDirectory)
/** The system may empty it when space runs short. */
export const cachesDirectory = pathOf(cacheDirectory)
