/*
 * Shows the inputs of the app in working order: text, phone, code and amount fields, filter chips,
 * switches and segmented controls. The component owns the values and passes them down with their
 * setters, so what a user types or presses comes back through state and is drawn again. Several
 * samples share one value on purpose of comparison, so a change in one appears in the others. The
 * amount fields are the exception, as their state comes from a hook that is given the sample
 * token.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import FilterChipsCarousel, {
  type FilterChip,
  type NetworkFilterChip,
} from 'src/components/FilterChipsCarousel'
import FormField from 'src/components/FormField'
import FormTextInput from 'src/components/FormTextInput'
import SearchInput from 'src/components/SearchInput'
import SegmentedControl from 'src/components/SegmentedControl'
import Switch from 'src/components/Switch'
import CTextInput from 'src/components/TextInput'
import ValidatedTextInput from 'src/components/ValidatedTextInput'
import { ValidatorKind } from 'src/components/validateInput'
import { withTextInputPasteAware } from 'src/components/withTextInputPasteAware'
import AmountFields from 'src/send/amount/AmountFields'
import { useAmountEntry } from 'src/send/amount/useAmountEntry'
import { Colors } from 'src/styles/colors'
import { useKnownToken } from 'src/tokens/hooks'
import { Countries, type LocalizedCountry } from 'src/utils/Countries'
import CodeInput, { CodeInputStatus } from 'src/verify/CodeInput'
import PhoneNumberInput from 'src/verify/PhoneNumberInput'
import { NetworkId } from 'src/web3/networks'
import { Sample } from './layout'
import { celo } from './store'

/**
 * Wrapped once, outside the component. Wrapping during a render would make a new component type
 * each time, and React would then unmount the input and mount another, losing focus at every key
 * press.
 */
const PasteAwareInput = withTextInputPasteAware(CTextInput)

/**
 * Looked up once when the module loads. It is the country set by a press in the editable phone
 * sample and the fixed one in the sample that can't be changed.
 */
const kenya = new Countries('en-us').getCountryByCodeAlpha2('KE')

/**
 * The chips need a filter function, but there is no list to filter here, so it lets everything
 * through. Only the selection of the chips matters in these samples.
 */
const allPass = () => true
/**
 * Each name doubles as the id of its chip, so a name may not appear twice or equal 'network-ids',
 * the id of the last chip.
 */
const chipNames = ['My tokens', 'Popular', 'Recently swapped', 'Stablecoins', 'Gas tokens']
/**
 * Starts with six chips: five made from the names, with index 1, 'Popular', selected, and one
 * network chip. That last one has every network both on offer and selected, yet its own isSelected
 * is false. The explicit type lets both kinds of chip live in one array and in the state made from
 * it.
 */
const initialChips: (FilterChip<string> | NetworkFilterChip<string>)[] = [
  ...chipNames.map((name, index) => ({
    id: name,
    name,
    filterFn: allPass,
    isSelected: index === 1,
  })),
  {
    id: 'network-ids',
    name: 'Network',
    filterFn: allPass,
    isSelected: false,
    allNetworkIds: Object.values(NetworkId),
    selectedNetworkIds: Object.values(NetworkId),
  },
]

export default function Fields() {
  // Shared by the plain field, the one that offers to paste and the search field, so typing in one
  // changes all three. The paste sample accepts only copied text that starts with 0x: '0xabc'
  // passes its check, 'abc' doesn't.
  const [text, setText] = useState('Some text')
  // Shared by the validated field and the field with a country, so both show the same number. The
  // field that can't be changed has a fixed number instead.
  const [phone, setPhone] = useState('')
  // Undefined until the country is pressed, which shows the field without a country first. A press
  // then sets Kenya directly, with no list to choose from, and nothing here sets it back.
  const [country, setCountry] = useState<LocalizedCountry>()
  // One code for the samples of all statuses, so editing it in one of them shows how the same
  // digits look in the others.
  const [code, setCode] = useState('123456')
  // A string, since text such as '1.' has to survive while it is being typed; a number would drop
  // the point. It is separate from the entry below, which belongs to the fields for tokens and
  // money.
  const [amount, setAmount] = useState('')
  // The hook is called here and its result handed over whole as entry, so the state of that sample
  // lives as long as this component does.
  const amountEntry = useAmountEntry(useKnownToken(celo.tokenId))
  // The second switch shows the opposite and turns its new value round before storing it. With
  // isOn true it is off; switching it on passes true, stores false, and so turns the first one
  // off.
  const [isOn, setIsOn] = useState(true)
  // Holds the index of the control whose first segment is selected; the other control has its
  // second one selected. At 0, pressing the second segment of control 0 stores 1 - 0 = 1, so
  // control 0 moves to its second segment and control 1 to its first. The step 1 - index works for
  // exactly two controls. The background is dark where the second segment is selected.
  const [segment, setSegment] = useState(0)
  const [chips, setChips] = useState(initialChips)
  // Flips the chip with the pressed id and keeps the others as the same objects. It builds a new
  // array and a new chip rather than changing the old ones, since React skips a render when the
  // state is the same object. Asking only for an id makes it fit both kinds of chip, and both
  // carousels use it.
  const toggle = (pressed: { id: string }) =>
    setChips((before) =>
      before.map((chip) =>
        chip.id === pressed.id ? { ...chip, isSelected: !chip.isSelected } : chip
      )
    )
  // The last sample passes a selectedIndex of 0.4, a position between the first and second
  // segment, and has no onChange, so it stays there.
  return (
    <>
      <Sample of="TextInput" name="Text field">
        <View style={styles.framed}>
          <CTextInput value={text} onChangeText={setText} placeholder="Text" testID="Fields/Text" />
        </View>
      </Sample>
      <Sample of="withTextInputPasteAware" name="Text field that offers to paste">
        <View style={styles.framed}>
          <PasteAwareInput
            value={text}
            onChangeText={setText}
            shouldShowClipboard={(copied) => copied.startsWith('0x')}
            testID="Fields/PasteAware"
          />
        </View>
      </Sample>
      <Sample of="SearchInput" name="Search">
        <SearchInput value={text} onChangeText={setText} placeholder="Search tokens" />
      </Sample>
      <Sample of="FormField, ValidatedTextInput" name="Form field with a phone number">
        <FormField label="Phone number">
          <ValidatedTextInput
            InputComponent={FormTextInput}
            validator={ValidatorKind.Phone}
            value={phone}
            onChangeText={setPhone}
            placeholder="151 2345678"
            testID="Fields/Phone"
          />
        </FormField>
      </Sample>
      <Sample of="PhoneNumberInput" name="Phone number with its country">
        <PhoneNumberInput
          label="Phone number"
          country={country}
          internationalPhoneNumber={phone}
          onChange={setPhone}
          onPressCountry={() => setCountry(kenya)}
          countryFlagStyle={styles.flag}
        />
      </Sample>
      <Sample of="PhoneNumberInput" name="Phone number that can't be changed">
        <PhoneNumberInput
          country={kenya}
          internationalPhoneNumber="+254 712 345678"
          onChange={setPhone}
          editable={false}
          style={styles.narrow}
        />
      </Sample>
      {Object.values(CodeInputStatus).map((status) => (
        <Sample of="CodeInput" key={status} name={`SMS code: ${status}`}>
          <CodeInput
            status={status}
            inputValue={code}
            inputPlaceholder="123456"
            onInputChange={setCode}
            style={styles.narrow}
            testID={`Fields/Code/${status}`}
          />
        </Sample>
      ))}
      <Sample of="FormField, ValidatedTextInput" name="Form field with a decimal number">
        <FormField label="Amount">
          <ValidatedTextInput
            InputComponent={FormTextInput}
            validator={ValidatorKind.Decimal}
            numberOfDecimals={2}
            value={amount}
            onChangeText={setAmount}
            placeholder="0.00"
          />
        </FormField>
      </Sample>
      <Sample of="AmountFields" name="An amount of a token, or of money">
        <AmountFields entry={amountEntry} onPressToken={() => {}} screen="Fields" />
      </Sample>
      <Sample of="FilterChipsCarousel" name="Filter chips">
        <FilterChipsCarousel chips={chips} onSelectChip={toggle} />
      </Sample>
      <Sample of="FilterChipsCarousel" name="Filter chips on several lines">
        <FilterChipsCarousel chips={chips} onSelectChip={toggle} scrollEnabled={false} />
      </Sample>
      <Sample of="Switch" name="Switch" row>
        <Switch value={isOn} onValueChange={setIsOn} />
        <Switch value={!isOn} onValueChange={(value) => setIsOn(!value)} />
        <Switch value={isOn} disabled />
      </Sample>
      {[0, 1].map((index) => (
        <Sample
          of="SegmentedControl"
          key={index}
          name={`Segmented control, first at ${index}`}
          dark={segment !== index}
        >
          <View style={styles.row}>
            <SegmentedControl
              values={[`My code ${index}`, `Scan ${index}`]}
              selectedIndex={segment === index ? 0 : 1}
              onChange={(_, pressed) => setSegment(pressed === 0 ? index : 1 - index)}
            />
          </View>
        </Sample>
      ))}
      <Sample of="SegmentedControl" name="Segmented control between two segments">
        <View style={styles.row}>
          <SegmentedControl values={['One', 'Two', 'Three']} selectedIndex={0.4} />
        </View>
      </Sample>
    </>
  )
}

/**
 * The bare text fields get their border and side padding from framed. The row style lays the
 * segmented controls out along a row rather than a column.
 */
const styles = StyleSheet.create({
  framed: { borderWidth: 1, borderColor: Colors.gray2, borderRadius: 8, paddingHorizontal: 12 },
  row: { flexDirection: 'row' },
  flag: { backgroundColor: Colors.infoLight },
  narrow: { maxWidth: 300 },
})
