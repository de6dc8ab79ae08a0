import { useEffect, useEffectEvent } from 'react'
import { PHONE_NUMBER_VERIFICATION_CODE_LENGTH } from 'src/config'
import { simCard } from 'src/platform/simCard'
import { Logger } from 'src/utils/Logger'

const TAG = 'identity/smsRetrieval@SmsRetriever'
const CODE = new RegExp(`\\d{${PHONE_NUMBER_VERIFICATION_CODE_LENGTH}}`)

/** On Android, hands over the code of each SMS that arrives while the screen is shown. */
export function useAndroidSmsCodeRetriever(callback: (code: string) => void) {
  const onMessage = useEffectEvent((message: string) => {
    const code = CODE.exec(message)?.[0]
    if (code) callback(code)
  })
  useEffect(() => {
    if (!simCard) return
    const remove = addSmsListener(onMessage)
    startSmsRetriever()
    return () => removeSmsListener(remove)
  }, [])
}

function addSmsListener(onMessage: (message: string) => void) {
  Logger.debug(TAG, 'Adding sms listener')
  try {
    return simCard?.addSmsListener((event) => {
      if ('timeout' in event) return Logger.warn(TAG, 'Sms listener timed out')
      if (!event.message) return Logger.warn(TAG, 'Sms listener returned empty message')
      Logger.debug(TAG, 'Message Received from sms listener')
      onMessage(event.message)
    })
  } catch (error) {
    Logger.error(TAG, 'Error adding sms listener', error)
    return undefined
  }
}

function removeSmsListener(remove?: () => void) {
  Logger.debug(TAG, 'Removing sms listener')
  try {
    remove?.()
  } catch (error) {
    Logger.error(TAG, 'Error removing sms listener', error)
  }
}

/** Never fails: the code can still be typed. */
export async function startSmsRetriever() {
  if (!simCard) return
  Logger.debug(TAG, 'Starting sms retriever')
  try {
    if (await simCard.startSmsRetriever()) Logger.debug(TAG, 'Retriever started successfully')
    else Logger.error(TAG, 'Start retriever reported failure')
  } catch (error) {
    Logger.error(TAG, 'Error starting retriever', error)
  }
}
