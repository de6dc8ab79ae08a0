import { uriDataFromUrl, urlFromUriData } from 'src/send/payLink'

const address = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed'
const link = `zentavo://wallet/pay?address=${address.toLowerCase()}`

test('a link gives back what it was made of', () => {
  const data = {
    address,
    displayName: 'Zoë & Sons 100% #1',
    e164PhoneNumber: '+14155550101',
    amount: '1.5',
  }
  expect(urlFromUriData({ ...data, token: undefined })).toContain(
    'e164PhoneNumber=%252B14155550101'
  )
  expect(uriDataFromUrl(urlFromUriData(data))).toEqual(data)
})

test('only the known keys of the query count, whatever the host', () => {
  expect(uriDataFromUrl(`https://shop.example/x?a=1&address=${address}#&amount=5`)).toEqual({
    address,
  })
})

test.each([
  ['zentavo://wallet/pay', 'Invalid value of address'],
  [`${link}0`, 'is not a valid address'],
  [`${link}&address=${address}`, 'Invalid value of address'],
  [`${link}&e164PhoneNumber=+14155550101`, 'is not a valid e164 number'],
  [`${link}&currencyCode=usd`, 'Invalid value of currencyCode'],
  [`${link}&displayName=Ana&displayName=Eva`, 'Invalid value of displayName'],
  [`${link}&displayName=%E0%A4%A`, 'URI malformed'],
])('%s is refused without quoting a value', (url, message) => {
  expect(() => uriDataFromUrl(url)).toThrow(new Error(message))
})
