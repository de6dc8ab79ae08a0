/*
 * Lays out its children in a row and, if isExpandable, adds an arrow that springs by half a turn
 * when isExpanded changes. It keeps no open state: the owner passes isExpanded and draws what
 * belongs below.
 */
import { type ReactNode, useEffect } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import DownArrowIcon from 'src/icons/DownArrowIcon'

interface Props {
  children?: ReactNode
  isExpandable: boolean
  isExpanded: boolean
  containerStyle?: StyleProp<ViewStyle>
  arrowColor?: string
}

/** A row with an arrow that tells whether its owner shows more below it. */
export default function Expandable({
  children,
  isExpandable,
  isExpanded,
  containerStyle,
  arrowColor,
}: Props) {
  // Starts at the position that fits the first isExpanded, so a row mounted open has its arrow
  // turned from the first frame.
  const turn = useSharedValue(isExpanded ? 1 : 0)
  useEffect(() => {
    // Clamped, so that the arrow stops at 0 or 180 degrees instead of swinging past; a value of
    // 0.5 is 90 degrees.
    turn.set(withSpring(isExpanded ? 1 : 0, { overshootClamping: true }))
  }, [isExpanded, turn])
  const arrowStyle = useAnimatedStyle(() => ({
    transform: [{ rotate: `${turn.get() * 180}deg` }],
  }))
  return (
    <View style={[styles.row, containerStyle]}>
      {children}
      {isExpandable && (
        <Animated.View style={[styles.arrow, arrowStyle]}>
          <DownArrowIcon color={arrowColor} />
        </Animated.View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap' },
  arrow: { marginLeft: 7 },
})
