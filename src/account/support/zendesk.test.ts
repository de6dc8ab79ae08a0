import type { Services } from 'services/start'
import { validateEmail } from 'src/account/support/validateEmail'
import { sendSupportRequest } from 'src/account/support/zendesk'
import { files } from 'src/platform/files'
import { control } from 'testing/control'
import { startLocalServices } from 'testing/services'

let services: Services
beforeAll(async () => {
  services = await startLocalServices()
})

const request = {
  message: 'Where is my payment?',
  userEmail: 'ana@example.com',
  userName: 'Ana',
  subject: 'Help',
  logFiles: [{ path: '/logs/2026-Dec.txt', name: '2026-Dec.txt', type: 'text' }],
  userProperties: { os: 'ios', apiLevel: 18, address: null, country: 'PH' } as never,
}

test('a request arrives with its log files', async () => {
  jest.spyOn(files, 'read').mockResolvedValue('all went well') // jsdom has no file system
  await sendSupportRequest(request)
  const [arrived] = await control(services, '/support')
  expect(arrived).toMatchObject({
    subject: 'Help',
    requester: { name: 'Ana', email: 'ana@example.com' },
    comment: { body: expect.stringMatching(/^Where is my payment\?\n.*"address": null/s) },
    files: [{ filename: '2026-Dec.txt', text: 'all went well' }],
  })
})

test.each([
  ['uploads.json', '_uploadFile'],
  ['requests', '_createRequest'],
])('a refusal at %s is a failure, logged with its reason and without the key', async (path, by) => {
  jest.spyOn(files, 'read').mockResolvedValue('all went well')
  const log = jest.spyOn(console, 'error').mockImplementation(() => {})
  await control(services, '/next', {
    path: `/helpdesk/api/v2/${path}`,
    status: 422,
    body: { error: 'unwanted' },
  })
  const failure = sendSupportRequest(request)
  await expect(failure).rejects.toThrow('422')
  await expect(failure).rejects.not.toThrow(/Basic|localHelpDeskKey/)
  expect(String(log.mock.calls)).toMatch(new RegExp(`${by} returned response.*unwanted`))
  expect(String(log.mock.calls)).not.toMatch(/Basic|localHelpDeskKey/)
  log.mockRestore()
})

test('the message arrives although an upload got no token', async () => {
  jest.spyOn(files, 'read').mockResolvedValue('all went well')
  await control(services, '/next', { path: '/helpdesk/api/v2/uploads.json', body: {} })
  await sendSupportRequest({ ...request, subject: 'No token' })
  expect((await control(services, '/support')).at(-1)).toMatchObject({
    subject: 'No token',
    files: [],
  })
})

test('a log file that cannot be read is not passed off as an empty one', async () => {
  jest.spyOn(files, 'read').mockResolvedValue(null)
  await expect(sendSupportRequest(request)).rejects.toThrow('2026-Dec.txt')
})

test.each([
  ['ana@example.com', true],
  ["o'neil+wallet@mail.example.ph", true],
  ['สมชาย@ตัวอย่าง.ไทย', true],
  ['', false],
  ['ana@example', false],
  ['ana@example.c', false],
  ['ana@mail.e.com', false],
  ['ana..maria@example.com', false],
  ['ana@home@example.com', false],
  [`${'a'.repeat(65)}@example.com`, false],
  [`ana@${'a'.repeat(64)}.com`, false],
])('%s is an address: %p', (email, isValid) => {
  expect(validateEmail(email)).toBe(isValid)
})
