/*
 * Fetches a token's recent prices when they are missing or over an hour old, and draws them as a
 * line with its highest and lowest price labelled. The outer component decides when to ask, turns
 * stored prices into chart points and measures its width; the drawing waits for both a point and a
 * width. Chart maps points to pixels, and each label measures itself after its first layout. The
 * height measured there goes back to Chart, which then leaves enough room above and below the
 * line.
 */
import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { type ColorValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Svg, { Circle, Line, Path } from 'react-native-svg'
import ActivityIndicator from 'src/components/ActivityIndicator'
import Text from 'src/components/Text'
import { formatFeedDate } from 'src/i18n/time'
import { convertDollarsToLocalAmount } from 'src/localCurrency/convert'
import { getLocalCurrencyDisplayValue } from 'src/localCurrency/moneyFormat'
import { getLocalCurrencyCode, usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import { usePolling } from 'src/networkInfo/usePolling'
import { useReconnection } from 'src/networkInfo/useReconnection'
import { type ChartPoint, createChartData } from 'src/priceHistory/createChartData'
import { monotonePath } from 'src/priceHistory/monotonePath'
import { priceHistoryPricesSelector, priceHistoryStatusSelector } from 'src/priceHistory/selectors'
import { fetchPriceHistoryStart } from 'src/priceHistory/slice'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { contentPadding } from 'src/styles/styles'
import { ONE_DAY_IN_MILLIS, ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'

const SHOWN_PERIOD = 30 * ONE_DAY_IN_MILLIS

const HEIGHT = 180
const SIDE_PADDING = 5
const VERTICAL_PADDING = 30
const DOT_RADIUS = 4
/** Between a point and its label's box: the digits' baseline is about 16 above it, or 25 below. */
const LABEL_GAP = 10

interface Props {
  tokenId: string
  containerStyle?: StyleProp<ViewStyle>
  testID?: string
  /** Left and right of the line and of the dates. */
  chartPadding?: number
  color?: ColorValue
  /** Hours between two points of the line. */
  step?: number
}

/** A token's price over the last 30 days, in the local currency. */
export default function PriceHistoryChart({
  tokenId,
  containerStyle,
  testID,
  chartPadding = 0,
  color = Colors.black,
  step = 12,
}: Props) {
  const { i18n } = useTranslation()
  // Stays 0 until the first layout, and the line isn't drawn before that.
  const [width, setWidth] = useState(0)
  const dispatch = useDispatch()
  const prices = useSelector((state) => priceHistoryPricesSelector(state, tokenId))
  const status = useSelector((state) => priceHistoryStatusSelector(state, tokenId))
  const localCurrencyCode = useSelector(getLocalCurrencyCode)
  const usdToLocalRate = useSelector(usdToLocalCurrencyRateSelector)

  // A ref, because noting the time must not cause a render. Time 0 lies far more than an hour
  // back, so the first poll goes ahead.
  const lastAsked = useRef({ tokenId: '', time: 0 })
  const fetchIfOld = () => {
    const now = Date.now()
    // Noted even when the stored prices turn out to be fresh, so the next check for this token
    // waits an hour either way.
    lastAsked.current = { tokenId, time: now }
    // Takes the last price as the newest. Without prices the time is 0, which counts as old.
    if ((prices.at(-1)?.priceFetchedAt ?? 0) <= now - ONE_HOUR_IN_MILLIS) {
      dispatch(
        fetchPriceHistoryStart({
          tokenId,
          startTimestamp: now - SHOWN_PERIOD,
          endTimestamp: now,
        })
      )
    }
  }
  usePolling(async () => {
    const { current } = lastAsked
    // The newest price may be old when it arrives, and asking for a newer one would never end.
    const wasJustAsked = Math.abs(Date.now() - current.time) < ONE_HOUR_IN_MILLIS
    // Another token is looked up at once, however recently the previous one was.
    if (current.tokenId !== tokenId || !wasJustAsked) fetchIfOld()
    return false
  }, tokenId)
  // Calls fetchIfOld directly, past the check for a recent request, so a failed fetch needn't wait
  // out the hour.
  useReconnection(status === 'error', fetchIfOld)

  // Must come after all hooks, which have to run in the same order on each render. Prices that are
  // already stored stay visible even when a later fetch fails.
  if (!prices.length && status !== 'loading') return null

  const points = createChartData({
    prices,
    step,
    toLocalAmount: (priceUsd) => convertDollarsToLocalAmount(priceUsd, usdToLocalRate),
    format: (amount) => getLocalCurrencyDisplayValue(amount, localCurrencyCode, true),
  })
  const [first, last] = [points[0], points.at(-1)]
  // A date that isn't known yet leaves its line empty, or the buttons below would move later.
  const dateOf = (point?: ChartPoint) => (point ? formatFeedDate(point.priceFetchedAt, i18n) : ' ')
  return (
    <View
      style={containerStyle}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      testID={testID}
    >
      <View style={styles.chart}>
        {!first && (
          <ActivityIndicator size="large" style={styles.loader} testID="PriceHistoryChart/Loader" />
        )}
        {first && width > 0 && (
          <Chart points={points} width={width} padding={chartPadding} color={color} />
        )}
      </View>
      <View style={[styles.dates, { paddingHorizontal: chartPadding }]}>
        <Text style={styles.date}>{dateOf(first)}</Text>
        <Text style={styles.date}>{dateOf(last)}</Text>
      </View>
    </View>
  )
}

interface ChartProps {
  points: ChartPoint[]
  width: number
  padding: number
  color: ColorValue
}

/**
 * Needs at least one point and a width above 0; the caller mounts it only then.
 */
function Chart({ points, width, padding, color }: ChartProps) {
  // Larger texts need more room above and below the line.
  const [labelHeight, setLabelHeight] = useState(0)

  const amounts = points.map(({ amount }) => amount)
  // Among equal amounts indexOf takes the first. On a flat line both indexes are 0, and just one
  // label is drawn.
  const highest = amounts.indexOf(Math.max(...amounts))
  const lowest = amounts.indexOf(Math.min(...amounts))

  const left = padding + SIDE_PADDING
  // A label 17 high needs 27 and fits the standard 30; one 34 high raises the padding to 44.
  const top = Math.max(VERTICAL_PADDING, LABEL_GAP + labelHeight)
  const [min, max] = rangeOf(amounts[lowest]!, amounts[highest]!)
  // With a width of 400 and no padding, x runs from 5 to 395. Screen y grows downwards, so amounts
  // are subtracted from the bottom: with a padding of 30 the lowest possible lies at 150 and the
  // highest at 30. A single point lands in the middle.
  const positions = amounts.map((amount, index) => ({
    x: left + fraction(index, 0, amounts.length - 1) * (width - 2 * left),
    y: HEIGHT - top - fraction(amount, min, max) * (HEIGHT - 2 * top),
  }))
  const first = positions[0]!
  const last = positions.at(-1)!

  // Both labels report to the same height state, which works because they share one text style and
  // a single line.
  const label = (index: number, isAbove: boolean) => (
    <ChartLabel
      text={points[index]!.displayValue}
      point={positions[index]!}
      isAbove={isAbove}
      chartWidth={width}
      onHeight={setLabelHeight}
    />
  )
  return (
    <>
      <Svg width={width} height={HEIGHT}>
        <Line x1={0} x2={width} y1={first.y} y2={first.y} stroke={Colors.gray2} strokeWidth={1} />
        <Path d={monotonePath(positions)} stroke={color} strokeWidth={2} fill="none" />
        <Circle cx={first.x} cy={first.y} r={DOT_RADIUS} fill={color} />
        <Circle cx={last.x} cy={last.y} r={DOT_RADIUS} fill={color} />
      </Svg>
      {label(highest, true)}
      {lowest !== highest && label(lowest, false)}
    </>
  )
}

/** A price that has hardly moved is drawn as a line that hardly moves. */
function rangeOf(lowest: number, highest: number): [min: number, max: number] {
  const spread = highest - lowest
  // Widens a spread under 0.01 to 0.02 in all: 1.000 to 1.002 gets a margin of 0.009 and becomes
  // 0.991 to 1.011. The cap of one percent of the price keeps very cheap tokens from being
  // flattened completely. From 0.01 on nothing is added.
  const margin = spread < 0.01 ? Math.min(0.01 - spread / 2, lowest / 100) : 0
  return [lowest - margin, highest + margin]
}

/** How far from `min` to `max` the value lies; in the middle when the two are the same. */
const fraction = (value: number, min: number, max: number) =>
  max > min ? (value - min) / (max - min) : 0.5

interface ChartLabelProps {
  text: string
  point: { x: number; y: number }
  isAbove: boolean
  chartWidth: number
  onHeight: (height: number) => void
}

/** A price beside its point, moved sideways where it would cross the edge of the screen. */
function ChartLabel({ text, point: { x, y }, isAbove, chartWidth, onHeight }: ChartLabelProps) {
  const [width, setWidth] = useState<number>()
  const furthestLeft = chartWidth - contentPadding - (width ?? 0)
  // Centers the label on its point, then keeps it inside the content padding. The left limit is
  // applied last, so a label too wide for the chart runs over on the right.
  const left = Math.max(contentPadding, Math.min(x - (width ?? 0) / 2, furthestLeft))
  return (
    <Text
      numberOfLines={1}
      onLayout={({ nativeEvent: { layout } }) => {
        // The width is only known after a layout, so the first pass is rendered transparent
        // instead of being skipped; the label then appears already in its final place.
        setWidth(layout.width)
        // May move the line and both labels, but the text's height doesn't depend on where it
        // stands, so this settles after one more render.
        onHeight(layout.height)
      }}
      style={[
        styles.label,
        { left },
        isAbove ? { bottom: HEIGHT - y + LABEL_GAP } : { top: y + LABEL_GAP },
        width === undefined && styles.unmeasured,
      ]}
    >
      {text}
    </Text>
  )
}

const styles = StyleSheet.create({
  chart: { height: HEIGHT },
  loader: { flex: 1 },
  dates: { flexDirection: 'row', justifyContent: 'space-between' },
  date: { ...typeScale.bodySmall, color: Colors.gray3 },
  label: { ...typeScale.bodySmall, color: Colors.gray4, position: 'absolute' },
  unmeasured: { opacity: 0 },
})
