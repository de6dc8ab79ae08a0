/** Where the client keeps its own records. */
interface Storage {
  get: <Value>(key: string) => Promise<Value | undefined>
  set: <Value>(key: string, value: Value) => Promise<void>
}

export interface ClientOptions {
  writeKey: string
  storage: Storage
  /** Whether events go to Firebase Analytics too. */
  withFirebase: boolean
}
