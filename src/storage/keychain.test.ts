/*
 * Checks that the stored items survive a kill, a failed write or a locked phone at any step of a
 * change. The tests run the storage module on a keychain in memory whose fault function decides
 * the fate of each change, and whose history gives the states it passed through. Each such state
 * is put into a fresh keychain and read by a fresh start, as if the app had been killed there.
 * Changes of several items go through a journal, the item PENDING_ITEMS, which counts before the
 * items themselves.
 */
import { type Fault, MemoryKeychain } from 'testing/memoryKeychain'

/** Starts the app anew on the same keychain. */
function start(keychain: MemoryKeychain): typeof import('src/storage/keychain') {
  // Without the reset, require would return the module already loaded, with whatever it remembers.
  // The mock has to be set before the require, which picks it up.
  jest.resetModules()
  jest.doMock('src/platform/keychain', () => ({ keychain }))
  return require('src/storage/keychain')
}

/**
 * Reads through a fresh start and not from keychain.items, so the result is what the app would
 * find, with an unfinished change taken into account.
 */
const contents = async (keychain: MemoryKeychain) => {
  const { listStoredItems, retrieveStoredItem } = start(keychain)
  const names = (await listStoredItems()).sort()
  const values = await Promise.all(names.map((name) => retrieveStoredItem(name)))
  return Object.fromEntries(names.map((name, index) => [name, values[index]]))
}

beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {})
})

/**
 * Together with PIN: null these cover the three kinds of change: key and phrase are overwritten,
 * hash is added and PIN is removed.
 */
const before = { key: 'old key', phrase: 'old phrase', PIN: 'old PIN' }
const after = { key: 'new key', phrase: 'new phrase', hash: 'new hash' }

async function filled(): Promise<MemoryKeychain> {
  const keychain = new MemoryKeychain()
  keychain.items = new Map(Object.entries(before))
  return keychain
}

test('an app that is killed during a change of several items finds all of them changed or none', async () => {
  const keychain = await filled()
  await start(keychain).storeItemsTogether({ ...after, PIN: null })

  const found = []
  for (const items of [new Map(Object.entries(before)), ...keychain.history]) {
    const survivor = new MemoryKeychain()
    survivor.items = items
    found.push(await contents(survivor))
  }
  // Already the first state in the history has to read as the new values: writing the journal
  // decides the change, and what follows merely carries it out.
  expect(found).toEqual([before, ...keychain.history.map(() => after)])
})

test.each<Fault>(['refused', 'lost', 'unreported', 'forgotten'])(
  'wherever one change of the keychain is %s, the others stay with it, and the caller is told which',
  async (fault) => {
    // The counter lets the fault strike one change per round: the first in round 0, the second in
    // round 1, and so on. Rounds beyond the last change run without a fault.
    for (let failing = 0; failing < 8; failing++) {
      const keychain = await filled()
      let change = 0
      keychain.fault = () => (change++ === failing ? fault : undefined)
      const storage = start(keychain)
      const hasChanged = await storage.storeItemsTogether({ ...after, PIN: null }).then(
        () => true,
        () => false
      )
      const expected = hasChanged ? after : before
      // The running app has to agree with the promise it gave, and after it a fresh start does
      // too.
      expect({
        key: await storage.retrieveStoredItem('key'),
        phrase: await storage.retrieveStoredItem('phrase'),
      }).toEqual({ key: expected.key, phrase: expected.phrase })
      expect(await contents(keychain)).toEqual(expected)
      for (const items of keychain.history) {
        const survivor = Object.assign(new MemoryKeychain(), { items }) // the app was killed here
        expect([before, after]).toContainEqual(await contents(survivor))
      }
    }
  }
)

test('a keychain that takes no more writes after the change has begun still gives the new values', async () => {
  const keychain = await filled()
  // Just the journal can be written. The change still counts as made, and its values have to be
  // found there although the items themselves are unchanged.
  keychain.fault = (name) => (name === 'PENDING_ITEMS' ? undefined : 'lost')
  const storage = start(keychain)
  await storage.storeItemsTogether({ ...after, PIN: null })
  expect(await storage.retrieveStoredItem('phrase')).toBe('new phrase')
  expect(await contents(keychain)).toEqual(after)

  // A later change fails while the items cannot be written. Once they can, it must take effect
  // without losing the journal's other values.
  await expect(storage.storeItem({ key: 'key', value: 'newer key' })).rejects.toThrow()
  keychain.fault = () => undefined
  await storage.storeItem({ key: 'key', value: 'newer key' })
  expect(await contents(keychain)).toEqual({ ...after, key: 'newer key' })
})

test.each<Fault>(['refused', 'lost', 'unreported'])(
  'wherever the storing of one item is %s, the caller is told which value counts',
  async (fault) => {
    for (const name of ['phrase', 'hash']) {
      for (let failing = 0; failing < 5; failing++) {
        const keychain = await filled()
        let change = 0
        keychain.fault = () => (change++ === failing ? fault : undefined)
        const value = `new ${name}`
        const isStored = await start(keychain)
          .storeItem({ key: name, value })
          .then(
            () => true,
            () => false
          )
        // Whether the promise was kept is the measure: rejected means the old value still counts,
        // fulfilled means the new one does.
        expect(await contents(keychain)).toEqual(isStored ? { ...before, [name]: value } : before)
      }
    }
  }
)

test('a change that the journal holds is no failure when the phone locks just then', async () => {
  const keychain = await filled()
  const { read } = keychain
  const storage = start(keychain)
  expect(await storage.retrieveStoredItem('key')).toBe('old key')
  let isLocked = false
  keychain.fault = () => (isLocked ? 'refused' : undefined)
  keychain.read = async (name) => {
    // The phone locks at the first read after the journal is written and stays locked, for writes
    // too, since the fault looks at the same flag.
    isLocked ||= keychain.items.has('PENDING_ITEMS')
    if (isLocked) throw new Error('User interaction is not allowed.')
    return read(name)
  }
  await storage.storeItemsTogether({ ...after, PIN: null })
  Object.assign(keychain, { read, fault: () => undefined })
  expect(await contents(keychain)).toEqual(after)
})

test('an app that is killed while it removes an item finds it whole or not at all', async () => {
  const keychain = await filled()
  await start(keychain).removeStoredItem('phrase')
  const { phrase, ...others } = before
  for (const items of keychain.history) {
    const survivor = new MemoryKeychain()
    survivor.items = items
    expect([before, others]).toContainEqual(await contents(survivor))
  }
  expect(await contents(keychain)).toEqual(others)
})

test('an item that alone cannot be read counts as none, and can be stored again', async () => {
  const keychain = await filled()
  await keychain.remove('phrase')
  // The first state that the removal passed through still lists the phrase, but in a form that
  // cannot be decrypted.
  keychain.items = keychain.history[0]! // as an earlier version left it
  const storage = start(keychain)
  await expect(storage.retrieveStoredItem('phrase')).rejects.toThrow('Decryption failed')
  expect(await storage.retrieveReadableItem('phrase')).toBeNull()
  await storage.storeItem({ key: 'phrase', value: 'new phrase' })
  expect(await storage.retrieveReadableItem('phrase')).toBe('new phrase')

  // Now reading as such fails. Here retrieveReadableItem must throw and not give null, or a caller
  // would take a locked phone for one without a phrase.
  keychain.read = async () => {
    throw new Error('User interaction is not allowed.')
  }
  await expect(storage.retrieveReadableItem('phrase')).rejects.toThrow('User interaction')
})

test('no item of a locked phone counts as none, also where nothing was ever stored by this version', async () => {
  const keychain = await filled()
  const { read } = keychain
  // Only what is there is locked: iOS says of anything else that there is no such item.
  keychain.read = async (name) => {
    // The journal is absent, so asking for it gives null even though the phone is locked. That
    // null must not be taken as proof that the keychain can be read.
    if (keychain.items.has(name)) throw new Error('User interaction is not allowed.')
    return null
  }
  keychain.fault = () => 'refused'
  const storage = start(keychain)
  await expect(storage.retrieveReadableItem('phrase')).rejects.toThrow()

  Object.assign(keychain, { read, fault: () => undefined })
  expect(await storage.retrieveReadableItem('phrase')).toBe('old phrase')
})

test('an app that is killed while it overwrites an item has one of the two values', async () => {
  const keychain = await filled()
  await start(keychain).storeItem({ key: 'phrase', value: 'new phrase' })
  for (const items of keychain.history) {
    const survivor = new MemoryKeychain()
    survivor.items = items
    expect(['old phrase', 'new phrase']).toContain((await contents(survivor)).phrase)
  }
  expect(await contents(keychain)).toEqual({ ...before, phrase: 'new phrase' })
})

test('what is removed after an interrupted change stays removed', async () => {
  const keychain = await filled()
  keychain.fault = (name) => (name === 'PENDING_ITEMS' ? undefined : 'refused')
  const storage = start(keychain)
  await storage.storeItemsTogether(after)
  keychain.fault = () => undefined
  // The journal still holds a new value for key. The removal has to outdo that one as well, or the
  // next start would bring the key back.
  await storage.removeStoredItem('key')
  const { key, ...others } = after
  expect(await contents(keychain)).toEqual({ PIN: 'old PIN', ...others })
})

test('changes that are asked for at once are made one after the other', async () => {
  const keychain = await filled()
  const storage = start(keychain)
  // The calls are made without waiting, and their order decides: the second replaces the first
  // one's phrase, and the third replaces the second one's key.
  await Promise.all([
    storage.storeItem({ key: 'phrase', value: 'newer phrase' }),
    storage.storeItemsTogether({ ...after, PIN: null }),
    storage.storeItem({ key: 'key', value: 'newer key' }),
  ])
  expect(await contents(keychain)).toEqual({ ...after, key: 'newer key' })
})

test('a value that reads back differently still counts as it was stored', async () => {
  const keychain = new MemoryKeychain()
  const { read } = keychain
  // Once stored, the item reads as 'else', so the 'b' expected below has to come from somewhere
  // other than the item itself.
  keychain.read = async (name) => (name === 'a' && keychain.items.has('a') ? 'else' : read(name))
  const storage = start(keychain)
  await storage.storeItem({ key: 'a', value: 'b' })
  expect(await storage.retrieveStoredItem('a')).toBe('b')
})

test('a PIN that could not be stored behind biometry is gone, also when removing it failed', async () => {
  const keychain = await filled()
  const storage = start(keychain)
  keychain.fault = (name) => (name === 'PIN' ? 'unreported' : undefined)
  const { remove } = keychain
  // Writing the PIN goes wrong and so does removing it. Even then neither the old nor the new PIN
  // may turn up at the next start.
  keychain.remove = () => Promise.reject(new Error('The keychain does not answer'))
  const item = { key: 'PIN', value: 'new PIN', options: { boundToBiometry: true } }
  await expect(storage.storeItem(item)).rejects.toThrow()
  Object.assign(keychain, { remove, fault: () => undefined })
  const { PIN, ...others } = before
  expect(await contents(keychain)).toEqual(others)
})

test('an item bound to biometry is not read before it is written, and outlasts a prompt that is left', async () => {
  const keychain = new MemoryKeychain()
  const storage = start(keychain)
  const options = { boundToBiometry: true }
  await storage.storeItem({ key: 'PIN', value: '112233', options })
  keychain.leavesPrompts = true
  // The error comes from the prompt the user left, not from the write: the new PIN is in place, as
  // the read below shows.
  await expect(storage.storeItem({ key: 'PIN', value: '445566', options })).rejects.toThrow()
  keychain.leavesPrompts = false
  expect(await storage.retrieveStoredItem('PIN')).toBe('445566')
})

test('a phone that asks for biometry when writing asks no second time', async () => {
  // As the test above shows, a prompt that is left makes storeItem fail. That it succeeds here
  // means it did not read the PIN back after writing it.
  const keychain = Object.assign(new MemoryKeychain(), {
    asksWhenWriting: true,
    leavesPrompts: true,
  })
  await start(keychain).storeItem({
    key: 'PIN',
    value: '112233',
    options: { boundToBiometry: true },
  })
  expect(keychain.items.get('PIN')).toBe('112233')
})

// In the second case the item key itself can be read, yet its value may be outdated by the
// journal. Reading and storing therefore both have to fail, and the old key stays untouched.
test.each([
  ['nothing', /./],
  ['only what an interrupted change has left', /PENDING_ITEMS/],
])('a keychain of which %s cannot be read is not taken for an empty one', async (_, unreadable) => {
  const keychain = await filled()
  const { read } = keychain
  keychain.read = async (name) => {
    if (unreadable.test(name)) throw new Error('User interaction is not allowed.')
    return read(name)
  }
  const storage = start(keychain)
  await expect(storage.retrieveStoredItem('key')).rejects.toThrow('User interaction')
  await expect(storage.storeItem({ key: 'key', value: 'new' })).rejects.toThrow('User interaction')
  expect(keychain.items.get('key')).toBe('old key')
})

// The wording after the code can be in the phone's language, as in Cancelar, so code 13 has to be
// enough by itself. Too many attempts is a failure and not the user's choice.
test.each([
  ['User canceled the operation.', true],
  ['code: 13, msg: Cancel', true],
  ['code: 10, msg: Fingerprint operation canceled by the user.', true],
  ['code: 13, msg: Cancelar', true],
  ['Could not Authenticate the user: User canceled the authentication. Cancelar', true],
  ['code: 7, msg: Too many attempts. Try again later.', false],
])('%s: left by the user: %s', (message, isCancelled) => {
  const { isUserCancelledError } = start(new MemoryKeychain())
  expect(isUserCancelledError(new Error(message))).toBe(isCancelled)
})
