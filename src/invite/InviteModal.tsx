/*
 * Lays out an invitation: title, descriptions, share button and, at the foot, a link to help. It
 * keeps no state and makes no invite link. The caller passes finished texts or a key to translate,
 * says whether sharing is possible yet, and gets the presses back through its callbacks.
 */
import type { ParseKeys } from 'i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { InviteEvents } from 'src/analytics/Events'
import Button, { BtnSizes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TopLayer from 'src/components/TopLayer'
import Trans from 'src/i18n/Trans'
import ShareIcon from 'src/icons/Share'
import BackButton from 'src/navigator/headers/BackButton'
import { HEADER_HEIGHT } from 'src/navigator/headers/styles'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  title: string
  /**
   * Text that is already translated, unlike the key below. The two don't exclude each other: given
   * both, this one is drawn first.
   */
  description?: string
  /** The key of a description with some words in bold, which may name the contact. */
  descriptionI18nKey?: ParseKeys
  /**
   * Goes into the text under descriptionI18nKey as a value. It has no effect without that key.
   */
  contactName?: string
  buttonLabel: string
  /**
   * useInvite sets this for as long as it has no link, so that no message goes out without one.
   */
  disabled: boolean
  /** Given where no header of the navigator's leads back. */
  onClose?: () => void
  /**
   * Opens in the app's own web view. Without it the footer stays empty.
   */
  helpLink?: string
  onShareInvite: () => void
}

/** Covers the whole screen that draws it. */
export default function InviteModal({
  title,
  description,
  descriptionI18nKey,
  contactName,
  buttonLabel,
  disabled,
  onClose,
  helpLink,
  onShareInvite,
}: Props) {
  // Takes the address as an argument because helpLink is optional, and only the footer's check
  // proves that it is there.
  const openHelp = (uri: string) => {
    AppAnalytics.track(InviteEvents.invite_help_link)
    navigate(Screens.WebViewScreen, { uri })
  }
  // TopLayer and the back button share one onClose, so both ways out do the same, and neither is
  // drawn without it. The description is tested with !! because an empty string would otherwise
  // end up as bare text inside a View, which React Native doesn't allow.
  return (
    <ScreenLayout
      style={StyleSheet.absoluteFill}
      footer={
        helpLink && (
          <Text style={styles.help}>
            <Trans i18nKey="inviteWithUrl.help">
              <Text role="link" style={styles.link} onPress={() => openHelp(helpLink)} />
            </Trans>
          </Text>
        )
      }
      testID="InviteModalContainer"
    >
      {onClose && (
        <>
          <TopLayer onClose={onClose} />
          <BackButton onPress={onClose} style={styles.back} testID="InviteModalContainer/Back" />
        </>
      )}
      <View style={styles.invitation}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {!!description && <Text style={styles.text}>{description}</Text>}
        {descriptionI18nKey && (
          <Text style={styles.text} testID="InviteModalStyledDescription">
            <Trans i18nKey={descriptionI18nKey} values={{ contactName }}>
              <Text style={typeScale.labelSemiBoldMedium} />
            </Trans>
          </Text>
        )}
        <Button
          text={buttonLabel}
          icon={<ShareIcon size={24} color={Colors.white} />}
          iconPositionLeft={false}
          size={BtnSizes.FULL}
          disabled={disabled}
          onPress={onShareInvite}
          testID="InviteModalShareButton"
        />
      </View>
    </ScreenLayout>
  )
}

/**
 * The invitation grows to fill the free height, which is what lets justifyContent center it. The
 * back button keeps to its own width through alignSelf, since it would otherwise stretch across
 * the screen.
 */
const styles = StyleSheet.create({
  back: { height: HEADER_HEIGHT, alignSelf: 'flex-start', marginLeft: Spacing.Regular16 },
  invitation: {
    flexGrow: 1,
    justifyContent: 'center',
    padding: Spacing.Thick24,
    gap: Spacing.Thick24,
  },
  title: { ...typeScale.titleSmall, color: Colors.black, textAlign: 'center' },
  text: { ...typeScale.bodyMedium, color: Colors.black, textAlign: 'center' },
  help: { ...typeScale.bodyXSmall, color: Colors.gray4, textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
})
