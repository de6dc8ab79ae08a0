/*
 * Shows the building blocks of lists and settings: rows, choices, dividers, cards, page dots, and
 * what stands in for an empty list or a lost connection. Choices and inputs keep their values in
 * the component's state, and some values feed more than one sample. The connection is different,
 * as it is read from the store and changed by dispatching an action. Handlers with no result to
 * show are empty functions.
 */
import { useState } from 'react'
import Card from 'src/components/Card'
import DisconnectBanner from 'src/components/connected/DisconnectBanner'
import DataFieldWithCopy from 'src/components/DataFieldWithCopy'
import Expandable from 'src/components/Expandable'
import GradientBlock from 'src/components/GradientBlock'
import LineItemRow from 'src/components/LineItemRow'
import ListItem from 'src/components/ListItem'
import Pagination, { PaginationDotStyles } from 'src/components/Pagination'
import RowDivider from 'src/components/RowDivider'
import SectionHead from 'src/components/SectionHead'
import SelectionOption from 'src/components/SelectionOption'
import {
  SettingsItemInput,
  SettingsItemSwitch,
  SettingsItemTextValue,
} from 'src/components/SettingsItem'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import Touchable from 'src/components/Touchable'
import InfoIcon from 'src/icons/InfoIcon'
import { setNetworkConnectivity } from 'src/networkInfo/actions'
import { useDispatch, useSelector } from 'src/store/hooks'
import { typeScale } from 'src/styles/fonts'
import EmptyView from 'src/tokens/details/news/EmptyView'
import { Sample } from './layout'

/**
 * Each text is key, label and data of its option at once, so the texts have to be distinct. The
 * first is selected at the start. The longer ones show how a row copes with more than one word and
 * with accents.
 */
const languages = ['English', 'Español (América Latina)', 'Português do Brasil']

/**
 * Small one-off styles are written in place here, such as the margin above the second pagination.
 */
export default function Rows() {
  // Needs the store's provider above it, as do the selector below and the samples that read the
  // store.
  const dispatch = useDispatch()
  // The button at the end dispatches the opposite of this flag: while connected it reads 'Go
  // offline' and sends false. The change is made in the store, not in this component, so it
  // outlasts an unmount and reaches whatever else reads the flag. The banner gets no props, so
  // this button is the way to see it both ways.
  const connected = useSelector((state) => state.networkInfo.connected)
  // Set by the single choice and shown again as the value of the language setting, so a choice in
  // one sample can be seen in the other. The setter is passed directly as onSelect, which works
  // because the data of an option is the language itself.
  const [language, setLanguage] = useState(languages[0])
  // Belongs to the settings input. Inside the map over the languages, name is the parameter of the
  // callback and hides this one.
  const [name, setName] = useState('')
  // Shared by the 'Large rows' switch and the expandable row, so either of them moves both. The
  // expandable row only draws the state; the press is taken by the Touchable around it, which
  // stores the opposite value.
  const [isExpanded, setIsExpanded] = useState(false)
  // The summary lines show a row with an amount, one that is loading, one with an error, and one
  // whose title and amount compete for the width. The loading and failed rows are given no amount.
  // In the second pagination the width of 20 comes last in the style array, so it wins over a
  // width in the shared dot style.
  return (
    <>
      <Sample of="ListItem" name="List items">
        <ListItem onPress={() => {}}>
          <Text style={typeScale.bodyMedium}>Can be pressed</Text>
        </ListItem>
        <ListItem borderless>
          <Text style={typeScale.bodyMedium}>Can't, and has no line</Text>
        </ListItem>
      </Sample>
      <Sample of="SelectionOption" name="A single choice">
        {languages.map((name) => (
          <SelectionOption
            key={name}
            text={name}
            data={name}
            isSelected={name === language}
            onSelect={setLanguage}
          />
        ))}
      </Sample>
      <Sample of="SettingsItemTextValue, SettingsItemSwitch, SettingsItemInput" name="Settings">
        <SettingsItemTextValue title="Language" value={language} onPress={() => {}} />
        <SettingsItemSwitch
          title="Large rows"
          value={isExpanded}
          onValueChange={setIsExpanded}
          details="What the switch does."
        />
        <SettingsItemInput
          title="Name"
          value={name}
          onValueChange={setName}
          placeholder="Your name"
          testID="Rows/Name"
        />
      </Sample>
      <Sample of="LineItemRow" name="Summary lines">
        <LineItemRow title="Amount" amount="€12.00" />
        <LineItemRow title="Network fee" titleIcon={<InfoIcon size={14} />} isLoading />
        <LineItemRow title="Exchange rate" hasError />
        <LineItemRow
          title="A title that is long for one line"
          amount="1,234,567.89 CELO"
          textStyle={typeScale.labelSemiBoldMedium}
        />
      </Sample>
      <Sample of="DataFieldWithCopy" name="A long value to copy">
        <DataFieldWithCopy
          label="Address"
          value="0x12345678901234567890123456789012345678ab"
          copySuccessMessage="Address copied"
        />
      </Sample>
      <Sample of="Touchable, Expandable" name="Expandable">
        <Touchable onPress={() => setIsExpanded(!isExpanded)}>
          <Expandable isExpandable isExpanded={isExpanded}>
            <Text style={typeScale.bodyMedium}>Bank account</Text>
          </Expandable>
        </Touchable>
      </Sample>
      <Sample of="SectionHead, RowDivider, GradientBlock" name="Section head, divider and gradient">
        <SectionHead text="Yesterday" />
        <RowDivider />
        <GradientBlock />
        <GradientBlock style={{ height: 2, marginTop: 4 }} />
      </Sample>
      <Sample of="Card" name="Card">
        <Card rounded>
          <Text style={typeScale.bodyMedium}>Rounded, with the soft shadow</Text>
        </Card>
      </Sample>
      <Sample of="Pagination" name="Pages">
        <Pagination count={4} activeIndex={1} />
        <Pagination
          count={4}
          activeIndex={1}
          activeDotStyle={[PaginationDotStyles.circleActive, { width: 20 }]}
          style={{ marginTop: 12 }}
        />
      </Sample>
      <Sample of="EmptyView" name="In place of a list">
        <EmptyView text="There is nothing here yet." style={{ paddingTop: 24 }} />
      </Sample>
      <Sample of="DisconnectBanner, TextButton" name="Connection">
        <DisconnectBanner />
        <TextButton onPress={() => dispatch(setNetworkConnectivity(!connected))}>
          {connected ? 'Go offline' : 'Go online'}
        </TextButton>
      </Sample>
    </>
  )
}
