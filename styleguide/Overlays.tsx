/*
 * Opens the app's sheets, dialog and celebration from small buttons, as these can't be seen by
 * scrolling past them. Two ways of control meet here: newer sheets are moved through refs, while
 * the dialog, the older sheet and the celebration follow flags in state. Closing goes the same
 * way, by a call on the ref or by clearing the flag. Some callbacks also write a word to a log on
 * the page, which makes the order of events visible.
 */
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import BottomSheetLegacy from 'src/components/BottomSheetLegacy'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import ConfettiCelebration from 'src/components/ConfettiCelebration'
import Dialog from 'src/components/Dialog'
import Text from 'src/components/Text'
import { walletSafe } from 'src/images/Images'
import InviteModal from 'src/invite/InviteModal'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import MultiSelectBottomSheet from 'src/tokens/picker/MultiSelectBottomSheet'
import TokenBottomSheet from 'src/tokens/picker/TokenBottomSheet'
import { sortedTokensWithBalanceSelector } from 'src/tokens/selectors'
import { TokenPickerOrigin } from 'src/tokens/types'
import { InFront, Sample, SmallScreen } from './layout'
import { celo } from './store'

/**
 * Passed to the dialog as its children, below the title and apart from the labels of its actions.
 */
const warning = 'Only your recovery phrase can bring it back.'
/**
 * Twelve numbered paragraphs with an empty line between them, from 'Paragraph 1' to 'Paragraph
 * 12'. Both the tall sheet and the older one use it to show content that is longer than their
 * space.
 */
const longText = Array.from(
  { length: 12 },
  (_, index) => `Paragraph ${index + 1}: the network takes a fee for every payment.`
).join('\n\n')

/**
 * The id equals the text, so 'Monday' in the chosen days is a valid id as well as a readable
 * label. The names have to be distinct for that.
 */
const days = ['Monday', 'Tuesday', 'Wednesday'].map((text) => ({ id: text, text }))

/**
 * The overlays are rendered all the time, next to the samples rather than inside them. What a
 * button does is move a sheet or set a flag, not mount anything here.
 */
export default function Overlays() {
  // A ref is null until its sheet has mounted, hence the optional calls on current: a press before
  // that does nothing instead of throwing. Index 0 is the first snap point.
  const sheet = useRef<BottomSheetHandle>(null)
  // Opened by a button inside the first sheet, which isn't closed first, so this shows two sheets
  // on top of each other.
  const secondSheet = useRef<BottomSheetHandle>(null)
  // Its only snap point is 80%, so snapToIndex(0) takes it there. With its title sticky and a long
  // text below, it shows the title staying while the text scrolls.
  const tallSheet = useRef<BottomSheetHandle>(null)
  const daySheet = useRef<BottomSheetHandle>(null)
  // Kept here and handed over with its setter, so the choice is still there after the sheet closes
  // and opens again.
  const [chosenDays, setChosenDays] = useState(['Monday'])
  // Choosing a token only closes the sheet; the chosen token isn't kept.
  const tokenSheet = useRef<BottomSheetHandle>(null)
  // Narrowed to the network of the sample token, so tokens of other networks don't get into the
  // sheet.
  const tokens = useSelector((state) => sortedTokensWithBalanceSelector(state, [celo.networkId]))
  // Visible and busy are separate, and closing clears only the first. The picture and the loading
  // state thus don't change while the dialog goes away.
  const [isDialogVisible, setIsDialogVisible] = useState(false)
  const [isDialogBusy, setIsDialogBusy] = useState(false)
  // Sets both flags on each opening, because the busy one keeps its last value. After 'Busy
  // dialog' and a close it is still true; 'Dialog' then sets it to false before showing. While
  // busy, the secondary action is disabled, and a press on the background still clears the visible
  // flag.
  const openDialog = (isBusy: boolean) => {
    setIsDialogBusy(isBusy)
    setIsDialogVisible(true)
  }
  // This sheet has no ref: it is shown as long as the flag is true, and a press on its background
  // clears it.
  const [isLegacyVisible, setIsLegacyVisible] = useState(false)
  // Cleared both when the animation finishes and when the user dismisses it. If both happen, the
  // second call sets false again and changes nothing.
  const [isCelebrating, setIsCelebrating] = useState(false)
  // Grows by a word for each event and is never emptied while the component is mounted. Opening
  // and closing the first sheet gives 'opened closed'.
  const [log, setLog] = useState<string[]>([])
  // Returns a handler instead of adding the word at once, so it can be called while rendering:
  // note('opened') changes nothing until the sheet calls the result. Adding to the previous list
  // keeps both words when two events come before the next render.
  const note = (event: string) => () => setLog((events) => [...events, event])

  // The older sheet and the celebration are wrapped in InFront, while the sheets with refs and the
  // dialog are placed directly among the samples.
  return (
    <>
      <Sample
        of="BottomSheet, BottomSheetLegacy, MultiSelectBottomSheet, TokenBottomSheet"
        name="Sheets"
        row
      >
        <Opener text="Sheet" onPress={() => sheet.current?.snapToIndex(0)} />
        <Opener text="Tall sheet" onPress={() => tallSheet.current?.snapToIndex(0)} />
        <Opener text="Older sheet" onPress={() => setIsLegacyVisible(true)} />
        <Opener text="Several choices" onPress={() => daySheet.current?.snapToIndex(0)} />
        <Opener text="Tokens" onPress={() => tokenSheet.current?.snapToIndex(0)} />
        <Text testID="Overlays/Log">{log.join(' ')}</Text>
      </Sample>
      <Sample of="Dialog, ConfettiCelebration" name="In the middle" row>
        <Opener text="Dialog" onPress={() => openDialog(false)} />
        <Opener text="Busy dialog" onPress={() => openDialog(true)} />
        <Opener text="Celebration" onPress={() => setIsCelebrating(true)} />
      </Sample>

      <Sample of="InviteModal" name="An invitation">
        <SmallScreen>
          <InviteModal
            title="Bring your friends"
            description="Money between friends costs next to nothing."
            buttonLabel="Invite"
            disabled={false}
            onShareInvite={note('invited')}
          />
        </SmallScreen>
      </Sample>

      <BottomSheet
        forwardedRef={sheet}
        title="Network fee"
        description="What the network takes for the payment."
        onOpen={note('opened')}
        onClose={note('closed')}
        testId="Overlays/Sheet"
      >
        <View style={styles.column}>
          <Button
            text="One more sheet"
            type={BtnTypes.SECONDARY}
            size={BtnSizes.FULL}
            onPress={() => secondSheet.current?.snapToIndex(0)}
          />
          <Button text="Got it" size={BtnSizes.FULL} onPress={() => sheet.current?.close()} />
        </View>
      </BottomSheet>
      <BottomSheet
        forwardedRef={secondSheet}
        title="On top"
        stickyTitle
        testId="Overlays/SecondSheet"
      >
        <Text style={typeScale.bodySmall}>The first sheet waits below.</Text>
      </BottomSheet>
      <BottomSheet
        forwardedRef={tallSheet}
        title="The title stays"
        stickyTitle
        snapPoints={['80%']}
        testId="Overlays/TallSheet"
      >
        <Text style={typeScale.bodySmall}>{longText}</Text>
      </BottomSheet>
      <MultiSelectBottomSheet
        forwardedRef={daySheet}
        title="Days to save on"
        selectAllText="Every day"
        options={days}
        selectedOptions={chosenDays}
        setSelectedOptions={setChosenDays}
      />
      <TokenBottomSheet
        forwardedRef={tokenSheet}
        origin={TokenPickerOrigin.Send}
        title="A title in a style of its own"
        titleStyle={{ color: Colors.accent }}
        tokens={tokens}
        onTokenSelected={() => tokenSheet.current?.close()}
        wrapWithModalProvider={false}
      />
      <Dialog
        isVisible={isDialogVisible}
        title="Delete this wallet?"
        image={isDialogBusy ? walletSafe : undefined}
        showLoading={isDialogBusy}
        secondaryActionDisabled={isDialogBusy}
        actionText="Delete"
        actionPress={() => setIsDialogVisible(false)}
        secondaryActionText="Cancel"
        secondaryActionPress={() => setIsDialogVisible(false)}
        onBackgroundPress={() => setIsDialogVisible(false)}
        testID="Overlays/Dialog"
      >
        {warning}
      </Dialog>
      <InFront>
        <BottomSheetLegacy
          isVisible={isLegacyVisible}
          onBackgroundPress={() => setIsLegacyVisible(false)}
        >
          <Text style={typeScale.bodyMedium}>{longText}</Text>
        </BottomSheetLegacy>
        <ConfettiCelebration
          showAnimation={isCelebrating}
          title="Well done"
          description="You have finished the first week."
          onAnimationFinish={() => setIsCelebrating(false)}
          onDismiss={() => setIsCelebrating(false)}
        />
      </InFront>
    </>
  )
}

/**
 * Gives all openers the same small, secondary look, so they stand back behind the buttons inside
 * the overlays.
 */
function Opener({ text, onPress }: { text: string; onPress: () => void }) {
  return <Button text={text} onPress={onPress} size={BtnSizes.SMALL} type={BtnTypes.SECONDARY} />
}

/**
 * The gap parts the two buttons in the first sheet, and the margin parts them from the description
 * above.
 */
const styles = StyleSheet.create({
  column: { gap: 12, marginTop: 12 },
})
