import { setLanguage } from 'src/i18n/slice'
import { switchLanguage } from 'src/i18n/translator'
import { useDispatch } from 'src/store/hooks'
import { Logger } from 'src/utils/Logger'

/** Gives the function that switches the app to another language. */
export function useChangeLanguage() {
  const dispatch = useDispatch()
  return async function handleChangeLanguage(languageCode: string): Promise<void> {
    // First, so that whoever reacts to the action already reads the new language in the store.
    dispatch(setLanguage(languageCode))
    try {
      await switchLanguage(languageCode)
    } catch (error) {
      Logger.error('i18n/actions', 'Failed to change i18n language', error)
    }
  }
}
