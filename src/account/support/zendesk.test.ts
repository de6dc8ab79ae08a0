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

test('a refused request is a failure that does not tell the key', async () => {
  await fetch(`${services.urls.test}/next`, {
    method: 'POST',
    body: JSON.stringify({ path: '/helpdesk/api/v2/requests', status: 422, body: { error: 'no' } }),
  })
  const failure = sendSupportRequest({ ...request, logFiles: [] })
  await expect(failure).rejects.toThrow('422')
  await expect(failure).rejects.not.toThrow(/Basic|localHelpDeskKey/)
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
