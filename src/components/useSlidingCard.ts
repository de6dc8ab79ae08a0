import { useEffect, useState } from 'react'
import { type LayoutChangeEvent, useWindowDimensions } from 'react-native'
import { Gesture } from 'react-native-gesture-handler'
import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { useShowOrHideAnimation } from 'src/components/useShowOrHideAnimation'

interface Options {
  showing: boolean
  /** The edge of the screen behind which the card hides. */
  edge: 'top' | 'bottom'
  /** How far from that edge it rests, in points. */
  margin: number
  draggable?: boolean
  /** Called after a long enough drag towards the edge; without it, or after a shorter one, the card springs back. */
  onDismiss?: () => void
  /** A long enough drag away from the edge counts too. */
  dismissesBothWays?: boolean
}

/** Share of the card's height that a drag has to travel to dismiss it. */
const DISMISS_SHARE = 0.33

/** Slides a card in from an edge of the screen and lets the user drag it. */
export function useSlidingCard({
  showing,
  edge,
  margin,
  draggable = true,
  onDismiss,
  dismissesBothWays = false,
}: Options) {
  const window = useWindowDimensions()
  const [isDrawn, setIsDrawn] = useState(showing)
  // Until the card is measured it waits a whole screen away.
  const [height, setHeight] = useState(Math.max(window.width, window.height))

  // 0 while hidden, 1 at rest, a little more while it is pulled away from its edge.
  const progress = useSharedValue(0)
  const progressAtDragStart = useSharedValue(0)
  // A card that leaves is no longer the finger's: a drag that went on would keep it for good. On a busy phone the
  // gesture hears of it later than this.
  const isHeld = useSharedValue(showing)
  useEffect(() => isHeld.set(showing), [isHeld, showing])
  useShowOrHideAnimation(
    progress,
    showing,
    () => setIsDrawn(true),
    () => setIsDrawn(false)
  )

  const distance = margin + height
  const towardsEdge = edge === 'bottom' ? 1 : -1

  const drag = Gesture.Pan()
    .enabled(draggable && showing)
    .onStart(() => {
      progressAtDragStart.set(progress.get())
    })
    .onUpdate(({ translationY }) => {
      if (!isHeld.get()) return
      const travel = translationY * towardsEdge
      const moved = travel < 0 ? Math.sqrt(-travel) : -travel
      progress.set(progressAtDragStart.get() + moved / distance)
    })
    .onEnd(({ translationY }) => {
      if (!isHeld.get()) return
      const travel = translationY * towardsEdge
      if (onDismiss && (dismissesBothWays ? Math.abs(travel) : travel) > DISMISS_SHARE * height) {
        scheduleOnRN(onDismiss)
      } else {
        progress.set(withSpring(1))
      }
    })

  const cardStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: (1 - progress.get()) * distance * towardsEdge }],
  }))
  const measureCard = ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height)

  return { isDrawn, progress, drag, cardStyle, measureCard }
}
