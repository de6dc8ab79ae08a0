import { type ComponentProps, createContext, useContext } from 'react'
// biome-ignore lint/style/noRestrictedImports: this is what stands in for it
import { Text as PlatformText, StyleSheet } from 'react-native'
import { Inter } from 'src/platform/fonts'
import { TextAncestor } from 'src/platform/textAncestor'
import { limitText } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'

const GrowsContext = createContext(true)

/**
 * Words in the app's typeface and in black, unless the style says otherwise; within another text they look
 * like that one. They grow with the phone's or browser's text size, up to a limit; within a text that doesn't, they don't either.
 */
export default function Text({ style, ...props }: ComponentProps<typeof PlatformText>) {
  const isNested = useContext(TextAncestor)
  const growsAround = useContext(GrowsContext)
  const { allowFontScaling = growsAround } = props
  const text = (
    <PlatformText
      {...limitText({
        ...props,
        allowFontScaling,
        style: isNested ? style : [styles.text, style],
      })}
    />
  )
  return allowFontScaling ? text : <GrowsContext value={false}>{text}</GrowsContext>
}

const styles = StyleSheet.create({ text: { fontFamily: Inter.Regular, color: Colors.black } })
