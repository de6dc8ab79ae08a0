import type { ComponentType } from 'react'
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import type { TextInputProps } from 'src/components/TextInput'
import Touchable from 'src/components/Touchable'
import {
  type PasteAwareInput,
  type PasteOffer,
  withPasteAware,
} from 'src/components/withPasteAware'
import Paste from 'src/icons/Paste'
import { Colors } from 'src/styles/colors'
import { iconHitslop } from 'src/styles/styles'

/** A text field with an icon that pastes, shown while the clipboard holds something worth it. */
export function withTextInputPasteAware(
  Input: ComponentType<TextInputProps>,
  iconContainerStyle?: StyleProp<ViewStyle>
) {
  function InputWithPasteIcon(props: TextInputProps & PasteAwareInput & PasteOffer) {
    const { t } = useTranslation()
    const { isPasteIconVisible, onPressPaste } = props
    return (
      <View>
        <Input {...props} showClearButton={!isPasteIconVisible} />
        {isPasteIconVisible && (
          <Touchable
            onPress={onPressPaste}
            hitSlop={iconHitslop}
            accessibilityLabel={t('paste')}
            testID="PasteIcon"
            style={[styles.icon, iconContainerStyle]}
          >
            <View>
              <Paste />
            </View>
          </Touchable>
        )}
      </View>
    )
  }
  return withPasteAware<TextInputProps>(InputWithPasteIcon)
}

const styles = StyleSheet.create({
  icon: {
    position: 'absolute',
    right: 11,
    top: 0,
    bottom: 0,
    width: 20,
    alignItems: 'center',
    justifyContent: 'center',
    zIndex: 100,
    backgroundColor: Colors.white,
  },
})
