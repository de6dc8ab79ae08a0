import { type ComponentProps, use, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { InSightContext } from 'src/components/InSightContext'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { MESSAGE_SCALE, typeScale } from 'src/styles/fonts'
import { useOnMount } from 'src/utils/useOnMount'

/** Says beside a field what is wrong with it. Its screen scrolls there, for the keyboard may be open. */
export default function FieldError({ style, ...props }: ComponentProps<typeof Text>) {
  const place = useRef<View>(null)
  const bringInSight = use(InSightContext)
  useOnMount(() => bringInSight(place.current))
  return (
    <View ref={place}>
      <Text
        role="alert"
        maxFontSizeMultiplier={MESSAGE_SCALE}
        style={[styles.text, style]}
        {...props}
      />
    </View>
  )
}

const styles = StyleSheet.create({ text: { ...typeScale.bodySmall, color: Colors.errorDark } })
