/*
 * Lets the user pick the currency in which amounts are shown, from a fixed list of codes with the
 * current one marked. A tap dispatches the choice to the store and then leaves the screen; there
 * is no separate confirmation.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import ScreenLayout from 'src/components/ScreenLayout'
import SelectionOption from 'src/components/SelectionOption'
import Text from 'src/components/Text'
import { selectPreferredCurrency } from 'src/localCurrency/actions'
import { LOCAL_CURRENCY_CODES, type LocalCurrencyCode } from 'src/localCurrency/consts'
import { useLocalCurrencyCode } from 'src/localCurrency/hooks'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import { navigateBack } from 'src/navigator/NavigationService'
import { useDispatch } from 'src/store/hooks'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

export default function SelectLocalCurrency() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const selectedCode = useLocalCurrencyCode()

  // The option hands back its text first and its data second; only the data is typed as a currency
  // code, so the text is ignored.
  const choose = (_text: string, code: LocalCurrencyCode) => {
    dispatch(selectPreferredCurrency(code))
    // The choice is drawn before the screen goes.
    requestAnimationFrame(navigateBack)
  }

  // The codes serve as React keys and in the test IDs, so the list must hold no duplicates. Its
  // order is the order on screen.
  return (
    <ScreenLayout>
      <Text style={styles.title} accessibilityRole="header" testID="ChooseCurrencyTitle">
        {t('selectCurrency')}
      </Text>
      {LOCAL_CURRENCY_CODES.map((code) => (
        <SelectionOption
          key={code}
          text={code}
          data={code}
          isSelected={code === selectedCode}
          onSelect={choose}
          testID={`SelectLocalCurrency/${code}`}
        />
      ))}
    </ScreenLayout>
  )
}

SelectLocalCurrency.navigationOptions = headerWithBackButton

const styles = StyleSheet.create({
  title: { ...typeScale.titleMedium, margin: Spacing.Regular16 },
})
