import { useEffect, useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import ActivityIndicator from 'src/components/ActivityIndicator'
import Text from 'src/components/Text'
import { headerWithTitle } from 'src/navigator/headers/presets'
import { bundledJson } from 'src/platform/bundledJson'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { contentPadding, Spacing } from 'src/styles/styles'
import { Logger } from 'src/utils/Logger'

interface Notice {
  /** Names, each with its copyright lines. */
  packages: string[]
  terms: string
}

/** The licences of all that the app is made of. */
export default function Licenses() {
  const { bottom } = useSafeAreaInsets()
  const [notices, setNotices] = useState<Notice[]>([])

  useEffect(() => {
    import('src/account/settings/licenseNotices.json')
      .then((loaded) => bundledJson<Notice[]>(loaded.default))
      .then(setNotices)
      .catch((error) => Logger.error('Licenses', 'Could not load the licence notices', error))
  }, [])

  return (
    <FlatList
      data={notices}
      keyExtractor={({ terms }) => terms}
      renderItem={({ item }) => (
        <View style={styles.notice}>
          <Text style={styles.packages}>{item.packages.join('\n\n')}</Text>
          <Text style={styles.terms}>{item.terms}</Text>
        </View>
      )}
      initialNumToRender={1}
      ListEmptyComponent={<ActivityIndicator />}
      style={styles.list}
      contentContainerStyle={{ paddingBottom: bottom }}
    />
  )
}

Licenses.navigationOptions = headerWithTitle('licenses')

const styles = StyleSheet.create({
  list: { backgroundColor: Colors.white },
  notice: {
    padding: contentPadding,
    borderBottomWidth: 1,
    borderBottomColor: Colors.gray2,
    gap: Spacing.Small12,
  },
  packages: typeScale.bodySmall,
  terms: { ...typeScale.bodyXSmall, color: Colors.gray4 },
})
