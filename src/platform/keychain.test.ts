/*
 * Drives the browser's keychain through its own methods and also looks into its IndexedDB database
 * directly. The tests share that database, so their order counts: the first expects to list its
 * own two items alone, and the second adds more.
 */
import { keychain } from 'src/platform/keychain'

const stored = async <T>(store: 'items' | 'keys'): Promise<{ names: string[]; values: T[] }> => {
  const database = await new Promise<IDBDatabase>((resolve) => {
    const request = indexedDB.open('keychain')
    request.onsuccess = () => resolve(request.result)
  })
  const all = <Found>(request: IDBRequest<Found>) =>
    new Promise<Found>((resolve) => {
      request.onsuccess = () => resolve(request.result)
    })
  const items = database.transaction(store).objectStore(store)
  // Both requests start before anything is awaited, since a transaction with none pending ends by
  // itself. Both answer in key order, so a name and its value have the same index.
  const found = { names: all(items.getAllKeys()), values: all(items.getAll()) }
  return { names: (await found.names) as string[], values: await found.values }
}

test('items written at once are read back, replaced and removed', async () => {
  // Two first writes each make an encryption key, and the one that began first gets its key last.
  const { generateKey } = crypto.subtle
  let hand = () => {}
  const isHanded = new Promise<void>((resolve) => {
    hand = resolve
  })
  jest.spyOn(crypto.subtle, 'generateKey').mockImplementationOnce((async (...details: never) => {
    const key = await generateKey.apply(crypto.subtle, details)
    await isHanded
    return key
  }) as never)
  const first = keychain.write('a', 'first')
  await keychain.write('b', 'second ñ')
  // By now b is encrypted under the key that its write stored. The write of a must drop its own
  // late key and use that one, or b could no longer be read.
  hand()
  await first
  expect(await Promise.all([keychain.read('a'), keychain.read('b')])).toEqual(['first', 'second ñ'])
  expect(await keychain.list()).toEqual(['a', 'b'])

  await keychain.write('a', 'third')
  await keychain.remove('b')
  await keychain.remove('never stored')
  expect(await Promise.all([keychain.read('a'), keychain.read('b')])).toEqual(['third', null])
})

test('the database shows no secret, and no item opens under the name of another', async () => {
  await keychain.write('secret', 'swordfish')
  const { names, values } = await stored<{ data: ArrayBuffer }>('items')
  const item = values[names.indexOf('secret')]!
  expect(Buffer.from(item.data).toString('latin1')).not.toContain('swordfish')
  const [key] = (await stored<CryptoKey>('keys')).values
  await expect(crypto.subtle.exportKey('raw', key!)).rejects.toThrow()

  const request = indexedDB.open('keychain')
  await new Promise<void>((resolve) => {
    request.onsuccess = () => {
      const transaction = request.result.transaction('items', 'readwrite')
      // The bytes stay the same and only the name differs, which the encryption also covers, so
      // decrypting fails.
      transaction.objectStore('items').put(item, 'other')
      transaction.oncomplete = () => resolve()
    }
  })
  await expect(keychain.read('other')).rejects.toThrow()
})

test('nothing pretends to be bound to biometry', async () => {
  await expect(keychain.write('PIN', '112233', { boundToBiometry: true })).rejects.toThrow()
  // The refusal comes before anything is stored.
  expect(await keychain.read('PIN')).toBeNull()
})
