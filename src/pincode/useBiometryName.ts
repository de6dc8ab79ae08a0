import { useTranslation } from 'react-i18next'
import { supportedBiometryTypeSelector } from 'src/app/selectors'
import { BiometryType } from 'src/platform/BiometryType'
import { useSelector } from 'src/store/hooks'

/** What people call the device's biometry; empty when it has none. */
export function useBiometryName(): string {
  const { t } = useTranslation()
  const type = useSelector(supportedBiometryTypeSelector)
  if (!type) return ''
  // A brand name, the same in every language.
  return type === BiometryType.OpticID ? 'Optic ID' : t(`biometryType.${type}`)
}
