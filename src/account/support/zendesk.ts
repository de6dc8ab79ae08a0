import { type RequestOptions, request } from 'src/api/request'
import { maybe, shortText } from 'src/api/schemas'
import { buildSetting } from 'src/buildSettings'
import { APP_NAME, ZENDESK_API_KEY, ZENDESK_PROJECT_NAME } from 'src/config'
import { files } from 'src/platform/files'
import { Logger } from 'src/utils/Logger'
import * as v from 'valibot'

const TAG = 'account/zendesk'
/** Log files are large and connections slow. */
const TIME_LIMIT = 120_000

/** Facts of the device and the app, in the order in which the help desk shows them. */
export interface UserProperties {
  appName: string
  version: string
  systemVersion: string
  buildNumber: string
  apiLevel: number
  os: string
  country?: string | null
  region?: string | null
  deviceId: string
  deviceBrand: string
  deviceModel: string
  address: string | null
  sessionId: string
  numberVerifiedCentralized: boolean
  multichainBetaStatus: string
  hooksPreviewEnabled: boolean
  network: string
}

interface LogFile {
  path: string
  name: string
  type: string
}

export interface SupportRequest {
  message: string
  userProperties: UserProperties
  logFiles: LogFile[]
  userEmail: string
  userName: string
  subject: string
}

interface CustomField {
  id: number
  value: string
}

const baseUrl = buildSetting('HELP_DESK_URL') ?? `https://${ZENDESK_PROJECT_NAME}.zendesk.com`

/** What all requests share. The key is in the headers, so these never go into an error or a log. */
function asUser(email: string, contentType: string, caller: string): RequestOptions {
  const credentials = new TextEncoder().encode(`${email}/token:${ZENDESK_API_KEY}`)
  return {
    headers: {
      'Content-Type': contentType,
      Authorization: `Basic ${btoa(String.fromCharCode(...credentials))}`,
    },
    timeout: TIME_LIMIT,
    failure: ({ status, body }) => {
      Logger.error(TAG, `${caller} returned response greater than 400`, new Error(body))
      return `The help desk answered ${status}`
    },
  }
}

/** Gives the token under which a request can name the file, if the help desk sends one. */
export async function _uploadFile({ path, name }: LogFile, userEmail: string) {
  const body = await files.read(path)
  if (body === null) throw new Error(`Could not read the log file ${name}`)
  const { upload } = await request(`${baseUrl}/api/v2/uploads.json`, {
    ...asUser(userEmail, 'text/plain', '_uploadFile'),
    query: { filename: name, binary: false },
    body,
    reply: v.object({ upload: maybe(v.object({ token: maybe(shortText) })) }),
  })
  return upload?.token
}

export async function _createRequest({
  message,
  userEmail,
  userName,
  uploadTokens,
  subject,
  customFields,
}: Pick<SupportRequest, 'message' | 'userEmail' | 'userName' | 'subject'> & {
  uploadTokens: string[]
  customFields: CustomField[]
}): Promise<void> {
  const ticket = {
    subject,
    custom_fields: customFields,
    comment: { body: message, uploads: uploadTokens },
    requester: { email: userEmail, name: userName },
  }
  await request(`${baseUrl}/api/v2/requests`, {
    ...asUser(userEmail, 'application/json', '_createRequest'),
    json: { request: ticket },
  })
}

/** The same facts for the help desk's own search; the ids are those of its fields. */
export const _generateCustomFields = (properties: UserProperties): CustomField[] => [
  { id: 11693576426253, value: properties.deviceBrand },
  { id: 11693574091917, value: properties.deviceId },
  { id: 11693603050381, value: properties.deviceModel },
  { id: 5381831861005, value: properties.os === 'ios' ? 'iOS' : 'Android' },
  { id: 5381862498317, value: String(properties.apiLevel) },
  { id: 20129806706445, value: properties.systemVersion },
  { id: 15494972694029, value: properties.version },
  { id: 5341510571021, value: properties.address ?? '' },
  { id: 15314444792973, value: properties.country ?? '' },
  { id: 30339618708877, value: APP_NAME },
]

/** Files a request with the help desk, the log files with it. Fails when any of it is refused. */
export async function sendSupportRequest({
  message,
  userProperties,
  logFiles,
  userEmail,
  userName,
  subject,
}: SupportRequest): Promise<void> {
  Logger.info(TAG, 'Sending support request')
  const tokens = await Promise.all(logFiles.map((file) => _uploadFile(file, userEmail)))
  await _createRequest({
    message: `${message}\n    \n    ${JSON.stringify(userProperties, null, 2)}\n    `,
    userEmail,
    userName,
    // An upload that isn't named costs a log; one named wrongly would cost the message.
    uploadTokens: tokens.filter((token) => token !== undefined),
    subject,
    customFields: _generateCustomFields(userProperties),
  })
}
