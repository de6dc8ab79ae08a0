import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { getShadowStyle, Shadow } from 'src/styles/styles'
import { Sample } from './layout'

export default function Styles() {
  return (
    <>
      <Sample name="Colours" row>
        {Object.entries(Colors).map(([name, color]) => (
          <View key={name} style={styles.color}>
            <View style={[styles.swatch, { backgroundColor: color }]} />
            <Text style={typeScale.bodyXXSmall}>{name}</Text>
          </View>
        ))}
      </Sample>
      <Sample name="Texts">
        {Object.entries(typeScale).map(([name, style]) => (
          <Text key={name} style={style} numberOfLines={1}>
            {name}
          </Text>
        ))}
      </Sample>
      <Sample name="Shadows" row>
        {Object.values(Shadow).map((shadow) => (
          <View key={shadow} style={[styles.box, getShadowStyle(shadow)]}>
            <Text style={typeScale.bodyXSmall}>{shadow}</Text>
          </View>
        ))}
      </Sample>
    </>
  )
}

const styles = StyleSheet.create({
  color: { width: 76 },
  swatch: { height: 32, borderRadius: 4, borderWidth: 1, borderColor: Colors.gray2 },
  box: { padding: 16, margin: 4, backgroundColor: Colors.white },
})
