import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { type PasteOffer, withPasteAware } from 'src/components/withPasteAware'
import ClipboardIcon from 'src/icons/Clipboard'
import ChoiceRow, { IconCircle } from 'src/send/recipient/ChoiceRow'
import { Colors } from 'src/styles/colors'
import { Spacing } from 'src/styles/styles'

function PasteAddressButton({ isPasteIconVisible, clipboardContent, onPressPaste }: PasteOffer) {
  const { t } = useTranslation()
  if (!isPasteIconVisible || !clipboardContent) return null
  return (
    <View style={styles.panel}>
      <ChoiceRow
        picture={
          <IconCircle color={Colors.gray2}>
            <ClipboardIcon />
          </IconCircle>
        }
        title={t('sendSelectRecipient.paste')}
        subtitle={clipboardContent}
        onPress={onPressPaste}
        testID="PasteAddressButton"
      />
    </View>
  )
}

export default withPasteAware<object>(PasteAddressButton)

const styles = StyleSheet.create({
  panel: {
    marginHorizontal: Spacing.Small12,
    marginVertical: Spacing.Smallest8,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: Colors.gray1,
  },
})
