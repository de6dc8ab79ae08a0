import type { ParseKeys } from 'i18next'
import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import type { ErrorMessages } from 'src/alert/ErrorMessages'
import { hideAlert } from 'src/alert/slice'
import { ErrorDisplayType } from 'src/alert/types'
import FieldError from 'src/components/FieldError'
import { useDispatch, useSelector } from 'src/store/hooks'

const DEFAULT_SECONDS = 5

interface Props {
  error: ErrorMessages | null
  /** In seconds. Null also gives up the room that is kept for the text. */
  dismissAfter?: number | null
}

/** The app's alert, drawn under the input that it is about, for a few seconds. */
export default function ErrorMessageInline({ error, dismissAfter }: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const alert = useSelector((state) => state.alert)
  const isBanner = alert?.displayMethod === ErrorDisplayType.BANNER

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new error gets its full time, also the same once more
  useEffect(() => {
    const timer = setTimeout(() => dispatch(hideAlert()), (dismissAfter || DEFAULT_SECONDS) * 1000)
    return () => clearTimeout(timer)
  }, [alert, error])

  return (
    <View style={dismissAfter !== null && styles.room}>
      {!!error && !isBanner && <FieldError>{t(error as ParseKeys)}</FieldError>}
    </View>
  )
}

const styles = StyleSheet.create({
  room: { minHeight: 64 },
})
