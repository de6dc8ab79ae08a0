/*
 * Shows the app's buttons, pressable texts and the larger blocks built around them, such as a
 * full-screen notice and a review. Only the first sample reacts to a press within this component:
 * it counts the calls that reach its handler and prints the number next to the button. All other
 * samples share a handler that does nothing, so they can be pressed without any effect on the
 * page. Samples that would fill a screen are put in a frame of limited size.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import SmallButton from 'src/alert/SmallButton'
import BorderlessButton from 'src/components/BorderlessButton'
import Button, { BtnSizes, BtnTypes, TextSizes } from 'src/components/Button'
import CircleButton from 'src/components/CircleButton'
import FullscreenCTA from 'src/components/FullscreenCTA'
import LineItemRow from 'src/components/LineItemRow'
import ReviewFrame from 'src/components/ReviewFrame'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import Send from 'src/icons/quick-actions/Send'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Sample, SmallScreen } from './layout'

/**
 * Stands in wherever a handler has to be passed but the sample is about looks, so a press there
 * changes no state.
 */
const noop = () => {}
/**
 * These labels are passed as children, while Button and SmallButton take theirs as a text prop.
 */
const names = { text: 'Text button', borderless: 'Borderless button' }

/**
 * The samples by type each show three states side by side: ready, disabled and loading. The labels
 * differ between the states, so a test or a reader can find the one meant.
 */
export default function Buttons() {
  // Counts calls of onPress, not touches. Going by the sample's name, a touch at 0 ms and one at
  // 200 ms add 1 in total, as the second comes less than 300 ms after the first. The update works
  // from the previous count, so calls that arrive before the next render are still added up: two
  // calls from 0 give 2.
  const [presses, setPresses] = useState(0)
  // The list of types comes from BtnTypes itself, so a type added there gets its sample without a
  // change here. Each value serves as key, as heading and as the type prop, which needs the values
  // to be distinct strings; an enum with numeric values would also list its member names in
  // Object.values.
  return (
    <>
      <Sample of="Button" name="Presses closer than 300 ms to the one before don't count" row>
        <Button
          text="Count"
          onPress={() => setPresses((count) => count + 1)}
          testID="Buttons/Count"
        />
        <Text testID="Buttons/Presses" style={typeScale.bodyMedium}>
          {presses}
        </Text>
      </Sample>
      {Object.values(BtnTypes).map((type) => (
        <Sample of="Button" key={type} name={type} row>
          <Button type={type} text="Continue" onPress={noop} />
          <Button type={type} text="Disabled" onPress={noop} disabled />
          <Button type={type} text="Loading" onPress={noop} showLoading />
        </Sample>
      ))}
      <Sample of="Button" name="Sizes">
        <View style={styles.column}>
          <Button
            text="Small, small text"
            size={BtnSizes.SMALL}
            textSize={TextSizes.SMALL}
            onPress={noop}
          />
          <Button text="Medium" size={BtnSizes.MEDIUM} onPress={noop} />
          <Button text="Full" size={BtnSizes.FULL} onPress={noop} />
          <Button
            text="Full, with a label that is too long for the width of most phones"
            size={BtnSizes.FULL}
            type={BtnTypes.SECONDARY}
            onPress={noop}
          />
        </View>
      </Sample>
      <Sample of="Button" name="With an icon" row>
        <Button text="Send" icon={<Send color={Colors.white} />} onPress={noop} />
        <Button
          text="Send"
          type={BtnTypes.TERTIARY}
          icon={<Send color={Colors.black} />}
          iconPositionLeft={false}
          onPress={noop}
        />
      </Sample>
      <Sample of="TextButton, BorderlessButton, SmallButton" name="Texts that react to a press" row>
        <TextButton onPress={noop}>{names.text}</TextButton>
        <BorderlessButton onPress={noop} style={typeScale.labelMedium}>
          {names.borderless}
        </BorderlessButton>
        <SmallButton text="Hollow" onPress={noop} />
        <SmallButton text="Solid" onPress={noop} solid />
      </Sample>
      <Sample of="CircleButton" name="Crosses" row>
        <CircleButton onPress={noop} accessibilityLabel="Close" />
        <CircleButton onPress={noop} accessibilityLabel="Close" solid />
        <CircleButton onPress={noop} accessibilityLabel="Close" solid disabled />
        <CircleButton onPress={noop} accessibilityLabel="Close" borderWidth={2} />
        <CircleButton onPress={noop} accessibilityLabel="Close" solid size={20} />
      </Sample>
      <Sample of="FullscreenCTA" name="Full-screen notice">
        <View style={styles.screen}>
          <FullscreenCTA
            title="Something went wrong"
            subtitle="Your money is safe"
            CTAText="Restart"
            CTAHandler={noop}
          />
        </View>
      </Sample>
      <Sample of="ReviewFrame, LineItemRow" name="A review">
        <SmallScreen>
          <ReviewFrame
            HeaderComponent={<Text style={typeScale.titleMedium}>Your order</Text>}
            FooterComponent={<LineItemRow title="Total" amount="$12.40" />}
            confirmButton={{ action: noop, text: 'Order' }}
            modifyButton={{ action: noop, text: 'Change it' }}
          >
            <LineItemRow title="Tea" amount="$12.00" />
          </ReviewFrame>
        </SmallScreen>
      </Sample>
      <Sample of="ReviewFrame, LineItemRow" name="A review that only leads back">
        <SmallScreen>
          <ReviewFrame navigateBack={noop} style={styles.quiet}>
            <LineItemRow title="Tea" amount="$12.00" />
          </ReviewFrame>
        </SmallScreen>
      </Sample>
    </>
  )
}

/**
 * The notice is held in a box 360 high with a thin border, which makes its edges visible on the
 * page. The column's gap keeps the stacked sizes 12 apart without margins on the buttons
 * themselves.
 */
const styles = StyleSheet.create({
  column: { gap: 12 },
  quiet: { backgroundColor: Colors.gray1 },
  screen: { height: 360, borderWidth: 1, borderColor: Colors.gray2 },
})
