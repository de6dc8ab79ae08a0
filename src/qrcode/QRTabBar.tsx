import type { MaterialTopTabBarProps } from '@react-navigation/material-top-tabs'
import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import SegmentedControl from 'src/components/SegmentedControl'
import Text from 'src/components/Text'
import ShareIcon from 'src/icons/Share'
import Times from 'src/icons/Times'
import BackButton from 'src/navigator/headers/BackButton'
import { HEADER_HEIGHT, styles as headerStyles } from 'src/navigator/headers/styles'
import TopBarIconButton from 'src/navigator/headers/TopBarIconButton'
import { navigateBack } from 'src/navigator/NavigationService'
import { shareQRCode } from 'src/qrcode/actions'
import type { QrDrawing } from 'src/qrcode/types'
import { useDispatch } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'

interface Props extends MaterialTopTabBarProps {
  qrSvgRef: RefObject<QrDrawing | null>
  /** A title may stand in place of the switch. */
  canSwitch?: boolean
  /** Either leaves the codes. */
  leftIcon?: 'times' | 'back'
}

export default function QRTabBar({
  state,
  descriptors,
  navigation,
  qrSvgRef,
  canSwitch = true,
  leftIcon = 'times',
}: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const showsCode = state.index === 0
  const color = showsCode ? Colors.black : Colors.white

  const onChange = (_title: string, index: number) => {
    const { key, name, params } = state.routes[index]!
    const event = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true })
    if (index !== state.index && !event.defaultPrevented) navigation.navigate(name, params)
  }

  return (
    <SafeAreaView edges={['top']} style={styles.bar}>
      <View style={styles.side}>
        {leftIcon === 'times' ? (
          <TopBarIconButton
            icon={<Times color={color} />}
            onPress={navigateBack}
            accessibilityLabel={t('close')}
            testID="QRTabBar/Close"
          />
        ) : (
          <BackButton color={color} />
        )}
      </View>
      <View style={styles.middle}>
        {canSwitch ? (
          <SegmentedControl
            values={state.routes.map(({ key, name }) => descriptors[key]?.options.title ?? name)}
            selectedIndex={state.index}
            onChange={onChange}
          />
        ) : (
          <Text
            style={[headerStyles.headerTitle, { color }]}
            numberOfLines={1}
            allowFontScaling={false}
            testID="HeaderTitle"
          >
            {t(showsCode ? 'walletAddress' : 'scanCode')}
          </Text>
        )}
      </View>
      <View style={styles.side}>
        {showsCode && (
          <TopBarIconButton
            icon={<ShareIcon color={Colors.black} />}
            onPress={() => dispatch(shareQRCode(qrSvgRef.current))}
            accessibilityLabel={t('share')}
            testID="QRTabBar/Share"
          />
        )}
      </View>
    </SafeAreaView>
  )
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
  },
  side: { width: 60, height: HEADER_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  // The switch has margins of its own, which its words need on a narrow phone.
  middle: {
    flex: 1,
    flexDirection: 'row',
    justifyContent: 'center',
    marginHorizontal: -30,
    pointerEvents: 'box-none',
  },
})
