/*
 * Draws every icon, illustration and picture found in the image folders, each in a cell with its
 * name below. The folders are read through require.context when the module loads, so a new drawing
 * appears without being listed here. Components and image files take separate paths: the first are
 * turned into pairs of name and component, the second are used as image sources.
 */
import type { ComponentType } from 'react'
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Sample } from './layout'

/**
 * All four props are passed to each drawing, so one that reads size works as well as one that
 * reads height and width.
 */
type Drawing = ComponentType<{ height: number; width: number; size: number; color: string }>

/** The drawings of a folder by file name. */
function drawingsOf(files: {
  /**
   * Lists the paths relative to the folder, such as './quick-actions/Send.tsx'. Calling the object
   * itself with such a path gives the module.
   */
  keys: () => string[]
  (file: string): { default: Drawing }
}): [string, Drawing][] {
  // Turns './quick-actions/Send.tsx' into 'quick-actions/Send': the pattern has two alternatives,
  // so it needs the g flag to cut both ends. The module is loaded with the full path, and its
  // default export has to be the component.
  return files
    .keys()
    .sort()
    .map((file) => [file.replace(/^\.\/|\.tsx$/g, ''), files(file).default])
}

/**
 * Returning never lets the result fit both the parameter of drawingsOf and the type of pictures
 * without a cast. It also means the compiler can't check that the modules match those types.
 */
declare const require: {
  context: (folder: string, deep: boolean, files: RegExp) => never
}

/**
 * Searches subfolders too, so names can hold a folder.
 */
const icons = drawingsOf(require.context('../src/icons', true, /^\.\/.*\.tsx$/))
const illustrations = drawingsOf(require.context('../src/images', false, /^\.\/.*\.tsx$/))
const pictures: { keys: () => string[]; (file: string): ImageSourcePropType } = require.context(
  '../src/images/assets',
  false,
  /^\.\/[^@]*\.(png|jpg)$/
)

/** Drawn in white, whatever the colour asked for. */
const areWhite = /^(biometry\/|Error$)/

/**
 * The key is the whole path while the label is only its last part, since two folders may hold the
 * same file name. Names that match areWhite get a darker ground, or a white drawing would hardly
 * show. Pictures lose just the './' and keep their extension.
 */
export default function Icons() {
  return (
    <>
      {[
        { name: 'Icons', drawings: icons, size: 32 },
        { name: 'Illustrations', drawings: illustrations, size: 96 },
      ].map(({ name, drawings, size }) => (
        <Sample key={name} name={name} row>
          {drawings.map(([file, Icon]) => (
            <View key={file} style={styles.cell}>
              <View style={[styles.ground, areWhite.test(file) && styles.dark]}>
                <Icon height={size} width={size} size={size} color={Colors.black} />
              </View>
              <Text style={styles.name}>{file.split('/').pop()}</Text>
            </View>
          ))}
        </Sample>
      ))}
      <Sample name="Pictures" row>
        {pictures.keys().map((file) => (
          <View key={file} style={styles.cell}>
            <Image source={pictures(file)} style={styles.picture} resizeMode="contain" />
            <Text style={styles.name}>{file.slice(2)}</Text>
          </View>
        ))}
      </Sample>
    </>
  )
}

const styles = StyleSheet.create({
  cell: { width: 104, alignItems: 'center' },
  ground: { padding: 8, backgroundColor: Colors.gray1, borderRadius: 8, overflow: 'hidden' },
  dark: { backgroundColor: Colors.gray3 },
  picture: { width: 96, height: 96 },
  name: { ...typeScale.bodyXXSmall, color: Colors.gray4, textAlign: 'center' },
})
