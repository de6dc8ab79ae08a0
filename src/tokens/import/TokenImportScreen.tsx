/*
 * A form that takes a network and a contract address, reads the token's details from the chain
 * and, once they are there, lets the user import it. What the user enters is kept in entry, and
 * what came of it in outcome. Each change goes through enter, which clears the outcome and
 * replaces the entry; the effect then checks the new entry, fetches and sets the outcome again.
 * The import button depends on a found token, so it can only act on details that belong to the
 * entry on the screen.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Keyboard, StyleSheet, View } from 'react-native'
import { showMessage } from 'src/alert/actions'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AssetsEvents } from 'src/analytics/Events'
import ActivityIndicator from 'src/components/ActivityIndicator'
import Button, { BtnSizes } from 'src/components/Button'
import Dropdown from 'src/components/Dropdown'
import FieldError from 'src/components/FieldError'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextInputGroup from 'src/components/TextInputGroup'
import Checkmark from 'src/icons/Checkmark'
import { headerWithTitle } from 'src/navigator/headers/presets'
import { navigateBack } from 'src/navigator/NavigationService'
import { useReconnection } from 'src/networkInfo/useReconnection'
import { useMultichainFeatures } from 'src/statsig/hooks'
import { useDispatch, useSelector } from 'src/store/hooks'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import {
  fetchTokenDetails,
  isTimeout,
  type TokenDetails,
} from 'src/tokens/import/fetchTokenDetails'
import PasteButton from 'src/tokens/import/PasteButton'
import { networksIconSelector, tokensByIdSelector } from 'src/tokens/selectors'
import { importToken } from 'src/tokens/slice'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { withoutGaps } from 'src/web3/address'
import { getTokenId } from 'src/web3/getTokenId'
import { NETWORK_NAMES } from 'src/web3/networkNames'
import type { NetworkId } from 'src/web3/networks'
import { walletAddressSelector } from 'src/web3/selectors'
import { isAddress } from 'viem'

const TAG = 'tokens/TokenImport'
/**
 * "0x" and 40 hexadecimal digits, which stand for 20 bytes.
 */
const ADDRESS_LENGTH = 42

/** What came of looking at the token that the user entered. */
type Outcome =
  | { status: 'none' }
  | { status: 'reading' }
  | { status: 'failed'; message: string }
  | { status: 'found'; token: TokenDetails }

/**
 * An empty text stays empty, so that leaving an untouched field doesn't fill it with "0x". "12ab"
 * becomes "0x12ab".
 */
const withPrefix = (address: string) =>
  !address || address.startsWith('0x') ? address : `0x${address}`

/** Adds a token that the app doesn't list, by its contract's address. */
function TokenImportScreen() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const { showBalances: networkIds } = useMultichainFeatures()
  const walletAddress = useSelector(walletAddressSelector)
  const knownTokens = useSelector((state) => tokensByIdSelector(state, networkIds))
  const networkIcons = useSelector(networksIconSelector)

  // With a single network there is nothing to choose and no dropdown is drawn, so it has to be set
  // from the start. With several it stays undefined, and the effect waits until the user picks
  // one.
  const [entry, setEntry] = useState<{ address: string; networkId?: NetworkId }>({
    address: '',
    networkId: networkIds.length === 1 ? networkIds[0] : undefined,
  })
  const [outcome, setOutcome] = useState<Outcome>({ status: 'none' })
  const isReading = outcome.status === 'reading'
  const token = outcome.status === 'found' ? outcome.token : undefined

  const enter = (change: Partial<typeof entry>) => {
    // Clearing the outcome along with the change takes away the found token and disables the
    // button at once. Otherwise the details of the former address could still be imported under
    // the new one.
    setOutcome({ status: 'none' })
    setEntry({ ...entry, ...change })
  }

  // Importing makes the token a known one: that must not turn its entry into an error.
  const isKnown = useEffectEvent((tokenId: string) => !!knownTokens[tokenId])
  useEffect(() => {
    const { address, networkId } = entry
    // An unfinished form is no error: nothing is shown until both address and network are there.
    if (!address || !networkId || !walletAddress || !isAddress(walletAddress)) return
    // This runs after each change of the text, so with a network chosen a half-typed address
    // already gets the message. It is shown without an analytics event, unlike the failures below.
    if (!isAddress(address)) {
      setOutcome({ status: 'failed', message: t('tokenImport.error.invalidAddress') })
      return
    }
    // Lower case gives one id to all spellings of an address. handleImportToken builds its id the
    // same way, and the two have to agree for a token to be recognised once imported.
    const tokenId = getTokenId(networkId, address.toLowerCase())
    const fail = (message: string, error: string) => {
      setOutcome({ status: 'failed', message })
      AppAnalytics.track(AssetsEvents.import_token_error, {
        networkId,
        tokenId,
        tokenAddress: address,
        error,
      })
    }
    if (isKnown(tokenId)) {
      fail(t('tokenImport.error.tokenAlreadySupported'), 'AlreadySupported')
      return
    }

    // A slow answer about an earlier entry must not pass for one about this entry.
    let isCurrent = true
    // While reading, the address field is locked but the network can still be changed, so the
    // entry may well be replaced before the answer comes.
    setOutcome({ status: 'reading' })
    fetchTokenDetails({ walletAddress, tokenAddress: address, networkId }).then(
      (found) => {
        if (isCurrent) setOutcome({ status: 'found', token: found })
      },
      (error) => {
        // A failure that belongs to an earlier entry is dropped entirely, without a log line,
        // message or event.
        if (!isCurrent) return
        Logger.error(TAG, 'Could not fetch token details', ensureError(error))
        // The user gets the same message for every failure to read; only the event tells a timeout
        // from the rest.
        fail(t('tokenImport.error.invalidToken'), isTimeout(error) ? 'Timeout' : 'NotERC20')
      }
    )
    // React calls this before the effect runs again and when the screen goes away. The request
    // isn't cancelled, only its answer is ignored.
    return () => {
      isCurrent = false
    }
  }, [walletAddress, entry, t])

  // The effect compares entry by reference, so a copy with the same content is enough to make it
  // try again.
  useReconnection(outcome.status === 'failed', () => setEntry({ ...entry }))

  const paste = (text: string) => {
    AppAnalytics.track(AssetsEvents.import_token_paste)
    // Pasted text gets its prefix right away but isn't cut to length. An address with extra
    // characters therefore fails the check instead of turning into a shorter one that passes.
    enter({ address: withPrefix(withoutGaps(text)) })
    Keyboard.dismiss()
  }

  const handleImportToken = () => {
    // The button is disabled without a token; the check also narrows the type for the lines below.
    if (!token) {
      Logger.warn(TAG, 'Token details not found, cannot import token')
      return
    }
    const { networkId, symbol } = token
    const address = token.address.toLowerCase()
    const tokenId = getTokenId(networkId, address)
    AppAnalytics.track(AssetsEvents.import_token_submit, {
      tokenAddress: address,
      tokenSymbol: symbol,
      networkId,
      tokenId,
    })
    Logger.info(TAG, `Importing token: ${tokenId}`)
    // The details from the contract lack an id and the network's icon, so both are added here.
    dispatch(importToken({ ...token, tokenId, networkIconUrl: networkIcons[networkId] }))
    navigateBack()
    dispatch(showMessage(t('tokenImport.importSuccess', { tokenSymbol: symbol })))
  }

  return (
    <ScreenLayout
      footer={
        <Button
          text={t('tokenImport.importButton')}
          size={BtnSizes.FULL}
          onPress={handleImportToken}
          disabled={!token}
          testID="TokenImport/Import"
        />
      }
      contentStyle={styles.content}
      testID="TokenImportScreen"
    >
      <InLineNotification
        variant={NotificationVariant.Info}
        description={t('tokenImport.notification')}
      />
      {networkIds.length > 1 ? (
        <View style={styles.network}>
          <Text style={styles.label}>{t('tokenImport.input.network')}</Text>
          <Dropdown
            options={networkIds.map((value) => ({ value, label: NETWORK_NAMES[value] }))}
            shownLabel={
              entry.networkId ? NETWORK_NAMES[entry.networkId] : t('fiatDetailsScreen.selectItem')
            }
            onValueSelected={(networkId) => enter({ networkId })}
            accessibilityLabel={t('tokenImport.input.network')}
            testId="NetworkDropdown"
          />
        </View>
      ) : (
        <TextInputGroup
          label={t('tokenImport.input.network')}
          value={networkIds[0] && NETWORK_NAMES[networkIds[0]]}
          editable={false}
        />
      )}
      <TextInputGroup
        label={t('tokenImport.input.tokenAddress')}
        placeholder={t('tokenImport.input.tokenAddressPlaceholder')}
        value={entry.address}
        onChangeText={(text) => enter({ address: withoutGaps(text).slice(0, ADDRESS_LENGTH) })}
        onBlur={() => {
          // The prefix is added on leaving the field, not while typing, where a first "0" would at
          // once become "0x0". The comparison matters because enter would clear a found token and
          // fetch it again even if nothing had changed.
          const address = withPrefix(entry.address)
          if (address !== entry.address) enter({ address })
        }}
        returnKeyType="search"
        editable={!isReading}
        rightElement={!entry.address && <PasteButton onPress={paste} />}
        testID="tokenAddress"
      />
      <TextInputGroup
        label={t('tokenImport.input.tokenSymbol')}
        value={token?.symbol}
        editable={false}
        rightElement={isReading ? <ActivityIndicator size={32} /> : token && <Checkmark />}
        errorElement={outcome.status === 'failed' && <FieldError>{outcome.message}</FieldError>}
        testID="tokenSymbol"
      />
    </ScreenLayout>
  )
}

TokenImportScreen.navigationOptions = headerWithTitle('tokenImport.title')
export default TokenImportScreen

const styles = StyleSheet.create({
  content: { padding: Spacing.Thick24, gap: Spacing.Thick24 },
  network: { gap: Spacing.Tiny4 },
  label: typeScale.labelSmall,
})
