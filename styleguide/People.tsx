/*
 * Shows the pictures and short texts that stand for people, tokens, networks and waiting, and ends
 * with a small web view. Lists of sample people, tokens and icon sizes are mapped to components,
 * so most cases come from data. Nothing here keeps state or handles a press.
 */
import { View } from 'react-native'
import ContactCircle from 'src/components/ContactCircle'
import ContactCircleSelf from 'src/components/connected/ContactCircleSelf'
import IconWithNetworkBadge from 'src/components/connected/IconWithNetworkBadge'
import LoadingSpinner from 'src/components/LoadingSpinner'
import TokenIcon, { IconSize } from 'src/components/TokenIcon'
import WebView from 'src/components/WebView'
import CircledIcon from 'src/icons/CircledIcon'
import GreenLoadingSpinner from 'src/icons/GreenLoadingSpinner'
import ShortenedAddress from 'src/recipients/ShortenedAddress'
import { Colors } from 'src/styles/colors'
import PhoneNumberWithFlag from 'src/verify/PhoneNumberWithFlag'
import { Sample, SmallScreen } from './layout'
import { celo, dollar } from './store'

/**
 * Covers names that are hard to shorten to a first letter. The second starts with an emoji joined
 * from several code points, so name[0] would give half a character; the third starts with a letter
 * outside ASCII. The last two lack a name, and the very last an address too. Addresses serve as
 * keys, with '' for a missing one, so they have to differ and only one entry may go without.
 */
const people = [
  { name: 'anna', address: '0x1234' },
  { name: '👩‍👩‍👧 Home', address: '0xabc1' },
  { name: 'Özlem', address: '0xfff0' },
  { address: '0x5678' },
  {},
]

/**
 * Each token is drawn once in every size that IconSize lists, so a new size shows up by itself.
 */
export default function People() {
  // The two phone numbers are in E.164 form, a plus and the country code first, so the country can
  // be told from the number alone. The web view gets its HTML inline and needs no connection to
  // show the page.
  return (
    <>
      <Sample of="ContactCircle, ContactCircleSelf" name="People" row>
        {people.map((recipient) => (
          <ContactCircle key={recipient.address ?? ''} recipient={recipient} />
        ))}
        <ContactCircleSelf />
        <ContactCircle recipient={{ name: 'Zoe', address: '0x9999' }} size={64} />
      </Sample>
      {[celo, dollar].map((token) => (
        <Sample of="TokenIcon" key={token.tokenId} name={`Token icons of ${token.symbol}`} row>
          {Object.values(IconSize).map((size) => (
            <TokenIcon key={size} token={token} size={size} />
          ))}
        </Sample>
      ))}
      <Sample of="ShortenedAddress" name="An address in short">
        <ShortenedAddress address="0x12345678901234567890123456789012345678ab" />
      </Sample>
      <Sample of="PhoneNumberWithFlag" name="A phone number with its country's flag">
        <PhoneNumberWithFlag e164PhoneNumber="+254712345678" />
        <PhoneNumberWithFlag e164PhoneNumber="+5491123456789" textColor={Colors.gray3} />
      </Sample>
      <Sample of="IconWithNetworkBadge, CircledIcon" name="Any icon with its network" row>
        <IconWithNetworkBadge networkId={celo.networkId}>
          <CircledIcon radius={40}>
            <View />
          </CircledIcon>
        </IconWithNetworkBadge>
      </Sample>
      <Sample of="LoadingSpinner, GreenLoadingSpinner" name="Waiting" row>
        <LoadingSpinner />
        <GreenLoadingSpinner />
        <GreenLoadingSpinner height={24} />
      </Sample>
      <Sample of="WebView" name="Web view">
        <SmallScreen>
          <WebView source={{ html: '<h3>A page</h3><p>of another site, inside the app</p>' }} />
        </SmallScreen>
      </Sample>
    </>
  )
}
