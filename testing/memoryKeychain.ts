import type { Keychain } from 'src/platform/keychain'

/** How a change of the keychain can go wrong. */
export type Fault =
  | 'refused' // nothing changes
  | 'lost' // the earlier value is removed, then the write fails, as on iOS
  | 'unreported' // the change is made, yet it looks as if it failed
  | 'forgotten' // nothing is written, yet it looks as if it were

/** Android removes an item's key, then the item: in between it is there and can't be read. */
export const HALF_REMOVED = 'half removed'

/** A keychain in memory that fails when it is told to, and remembers all it ever held. */
export class MemoryKeychain implements Keychain {
  items = new Map<string, string>()
  /** What an app that is killed finds again: the items after each change, and in the middle of it. */
  history: Map<string, string>[] = []
  /** Tells whether, and how, the next change fails. */
  fault: (name: string) => Fault | undefined = () => undefined
  /** Comes before each access: it may wait, as for a slow phone, or throw, as when the phone is locked. */
  beforeAccess: () => unknown = () => {}
  /** The user leaves every prompt for biometry. */
  leavesPrompts = false
  asksWhenWriting = false

  private readonly bound = new Set<string>()

  write: Keychain['write'] = async (name, value, options) => {
    await this.beforeAccess()
    const fault = this.fault(name)
    if (fault === 'refused' || fault === 'forgotten') return fault === 'forgotten'
    if (this.items.delete(name)) this.record()
    if (fault === 'lost') throw new Error('The keychain is full')
    this.items.set(name, value)
    this.bound[options?.boundToBiometry ? 'add' : 'delete'](name)
    this.record()
    if (fault === 'unreported') throw new Error('The keychain does not answer')
    return true
  }

  read: Keychain['read'] = async (name) => {
    await this.beforeAccess()
    if (this.bound.has(name) && this.leavesPrompts) throw new Error('User canceled the operation.')
    if (this.items.get(name) === HALF_REMOVED) throw new Error('Decryption failed')
    return this.items.get(name) ?? null
  }

  remove: Keychain['remove'] = async (name) => {
    await this.beforeAccess()
    const fault = this.fault(name)
    if (fault === 'refused' || fault === 'lost') throw new Error('The keychain does not answer')
    if (this.items.has(name)) this.history.push(new Map(this.items).set(name, HALF_REMOVED))
    this.items.delete(name)
    this.record()
    if (fault === 'unreported') throw new Error('The keychain does not answer')
  }

  list: Keychain['list'] = async () => {
    await this.beforeAccess()
    return [...this.items.keys()]
  }

  getSupportedBiometryType: Keychain['getSupportedBiometryType'] = async () => null

  private record() {
    this.history.push(new Map(this.items))
  }
}

/** The device's, after `jest.mock('src/platform/keychain', () => require('testing/memoryKeychain'))`. */
export const keychain = new MemoryKeychain()
