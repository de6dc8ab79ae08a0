import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { hideAlert } from 'src/alert/slice'
import { type Alert, AlertTypes, ErrorDisplayType } from 'src/alert/types'
import { isPinPadShownSelector } from 'src/app/selectors'
import { useFooterHeight } from 'src/components/footerHeight'
import { NotificationVariant } from 'src/components/InLineNotification'
import { onDemand } from 'src/components/onDemand'
import { Screens } from 'src/navigator/Screens'
import { useTabBarHeight } from 'src/navigator/useTabBarHeight'
import { useDispatch, useSelector } from 'src/store/hooks'
import type { StoreState } from 'src/store/StoreState'
import { Spacing } from 'src/styles/styles'

const SmartTopAlert = onDemand(
  (): typeof import('src/alert/SmartTopAlert').default => require('src/alert/SmartTopAlert').default
)
const Toast = onDemand(
  (): typeof import('src/components/Toast').default => require('src/components/Toast').default
)

const tabs: Screens[] = [Screens.TabWallet, Screens.TabHome, Screens.TabDiscover]
const showsTabs = ({ app }: StoreState) => tabs.includes(app.activeScreen)

/** Draws the alert that the app holds. Mounted once, above all screens. */
export default function AlertBanner() {
  const dispatch = useDispatch()
  const alert = useSelector((state) => state.alert)
  const isPinPadShown = useSelector(isPinPadShownSelector)
  const hasTabs = useSelector(showsTabs)
  const { t } = useTranslation()
  const barHeight = useTabBarHeight()
  const { bottom } = useSafeAreaInsets()
  const footerHeight = useFooterHeight()

  // Most starts see no alert, and do without its animations and gestures.
  const [hasAlerted, setHasAlerted] = useState(false)
  if (alert && !hasAlerted) {
    setHasAlerted(true)
  }

  // The last toast keeps its texts while it slides away.
  const [toast, setToast] = useState<Alert | null>(null)
  const isToastActive = alert?.type === AlertTypes.TOAST
  if (isToastActive && toast !== alert) {
    setToast(alert)
  }

  const isBanner =
    alert?.displayMethod === ErrorDisplayType.BANNER && !!(alert.title || alert.message)

  const hide = () => void dispatch(hideAlert())

  if (!hasAlerted) return null
  return (
    <>
      <View style={styles.top}>
        <SmartTopAlert
          alert={isBanner ? alert : null}
          onPress={({ action }) => dispatch(action ?? hideAlert())}
        />
      </View>
      <Toast
        showToast={isToastActive && !isPinPadShown}
        variant={NotificationVariant.Warning}
        title={toast?.title}
        description={toast?.message}
        ctaLabel={toast?.buttonMessage}
        clearance={hasTabs ? barHeight : footerHeight && footerHeight + bottom - Spacing.Regular16}
        swipeable
        onDismiss={hide}
        onPressCta={() => {
          if (isToastActive) {
            // A toast without an action of its own would otherwise never go away.
            dispatch(alert.action ?? hideAlert())
          }
        }}
        // Offline the first button can't take the toast away.
        ctaLabel2={t('dismiss')}
        onPressCta2={hide}
      />
    </>
  )
}

const styles = StyleSheet.create({
  top: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1, pointerEvents: 'box-none' },
})
