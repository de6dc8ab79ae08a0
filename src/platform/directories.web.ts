type Directories = typeof import('./directories')

// Folders of the page's own private file system.
export const documentsDirectory: Directories['documentsDirectory'] = '/documents'
export const cachesDirectory: Directories['cachesDirectory'] = '/caches'
export const legacyLogDirectory: Directories['legacyLogDirectory'] = cachesDirectory
