import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { showError, showMessage, showToast } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { hideAlert } from 'src/alert/slice'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import Toast from 'src/components/Toast'
import { useDispatch } from 'src/store/hooks'
import { InFront, Sample } from './layout'

const noop = () => {}
const variants = [
  { name: 'Info', variant: NotificationVariant.Info },
  { name: 'Success', variant: NotificationVariant.Success },
  { name: 'Warning', variant: NotificationVariant.Warning },
  { name: 'Error', variant: NotificationVariant.Error },
]
const description = 'Your balance may be out of date until the connection is back.'

export default function Alerts() {
  const dispatch = useDispatch()
  const [toast, setToast] = useState<'top' | 'bottom' | null>(null)
  // Keeps its place while it slides away.
  const [position, setPosition] = useState<'top' | 'bottom'>('bottom')
  const show = (at: 'top' | 'bottom') => () => {
    setPosition(at)
    setToast(at)
  }
  const alerts = {
    Message: showMessage('A payment has arrived'),
    'Message with a button': showMessage('A payment has arrived', null, 'Show', hideAlert(), 'New'),
    'Toast alert': showToast('The server is slow today', 'Got it', hideAlert(), 'Slow'),
  }
  return (
    <>
      <Sample of="InLineNotification" name="Notification cards">
        <View style={styles.column}>
          {variants.map(({ name, variant }) => (
            <InLineNotification
              key={name}
              variant={variant}
              title={name}
              description={description}
              withBorder
              ctaLabel="Try again"
              onPressCta={noop}
              ctaLabel2="Dismiss"
              onPressCta2={noop}
            />
          ))}
          <InLineNotification
            variant={NotificationVariant.Info}
            description="No title, no icon and no button."
            hideIcon
          />
        </View>
      </Sample>
      <Sample of="AlertBanner" name="Alerts of the whole app" row>
        {Object.entries(alerts).map(([name, action]) => (
          <Small key={name} text={name} onPress={() => dispatch(action)} />
        ))}
        <Small text="Error" onPress={() => dispatch(showError(ErrorMessages.INCORRECT_PIN))} />
        <Small text="Hide" onPress={() => dispatch(hideAlert())} />
      </Sample>
      <Sample of="Toast" name="Toasts of a screen, which can be dragged" row>
        <Small text="Toast" onPress={show('bottom')} />
        <Small text="Toast at the top" onPress={show('top')} />
      </Sample>
      <InFront>
        <Toast
          showToast={!!toast}
          position={position}
          withBackdrop
          swipeable
          onDismiss={() => setToast(null)}
          variant={NotificationVariant.Success}
          title="Payment sent"
          description="Drag me towards my edge, or tap beside me."
          testID="Alerts/Toast"
        />
      </InFront>
    </>
  )
}

function Small({ text, onPress }: { text: string; onPress: () => void }) {
  return <Button text={text} onPress={onPress} size={BtnSizes.SMALL} type={BtnTypes.SECONDARY} />
}

const styles = StyleSheet.create({
  column: { gap: 12 },
})
