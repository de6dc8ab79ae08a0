import { keychain } from 'src/platform/keychain'

const rawItems = async (): Promise<{ names: string[]; values: { data: ArrayBuffer }[] }> => {
  const database = await new Promise<IDBDatabase>((resolve) => {
    const request = indexedDB.open('keychain')
    request.onsuccess = () => resolve(request.result)
  })
  const all = <T>(request: IDBRequest<T>) =>
    new Promise<T>((resolve) => {
      request.onsuccess = () => resolve(request.result)
    })
  const items = database.transaction('items').objectStore('items')
  const found = { names: all(items.getAllKeys()), values: all(items.getAll()) }
  return { names: (await found.names) as string[], values: await found.values }
}

test('items written at once are read back, replaced and removed', async () => {
  // Both are first to need the encryption key.
  await Promise.all([keychain.write('a', 'first'), keychain.write('b', 'second ñ')])
  expect(await Promise.all([keychain.read('a'), keychain.read('b')])).toEqual(['first', 'second ñ'])
  expect(await keychain.list()).toEqual(['a', 'b'])

  await keychain.write('a', 'third')
  await keychain.remove('b')
  await keychain.remove('never stored')
  expect(await Promise.all([keychain.read('a'), keychain.read('b')])).toEqual(['third', null])
})

test('the database shows no secret, and no item opens under the name of another', async () => {
  await keychain.write('secret', 'swordfish')
  const { names, values } = await rawItems()
  const item = values[names.indexOf('secret')]!
  expect(Buffer.from(item.data).toString('latin1')).not.toContain('swordfish')

  const request = indexedDB.open('keychain')
  await new Promise<void>((resolve) => {
    request.onsuccess = () => {
      const transaction = request.result.transaction('items', 'readwrite')
      transaction.objectStore('items').put(item, 'other')
      transaction.oncomplete = () => resolve()
    }
  })
  await expect(keychain.read('other')).rejects.toThrow()
})

test('nothing pretends to be bound to biometry', async () => {
  await expect(keychain.write('PIN', '112233', { boundToBiometry: true })).rejects.toThrow()
  expect(await keychain.read('PIN')).toBeNull()
})
