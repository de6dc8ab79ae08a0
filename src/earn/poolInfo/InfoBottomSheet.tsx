import type { ParseKeys } from 'i18next'
import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { openUrl } from 'src/app/actions'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import Text from 'src/components/Text'
import OutsideLink from 'src/earn/poolInfo/OutsideLink'
import type { PoolInfoType } from 'src/earn/types'
import Trans from 'src/i18n/Trans'
import type { EarnDataProps } from 'src/positions/types'
import { useDispatch } from 'src/store/hooks'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Explanation {
  titleKey: ParseKeys
  descriptionKey: ParseKeys
  /** Where the marked part of the description leads. */
  descriptionUrl?: string
  linkKey?: ParseKeys
  linkUrl?: string
}

/** What there is to say about each card of a pool. */
export const explanationsOf = ({
  manageUrl,
  cantSeparateCompoundedInterest,
}: EarnDataProps): Record<PoolInfoType, Explanation> => ({
  deposit: {
    titleKey: 'earnFlow.poolInfoScreen.depositAndEarnings',
    descriptionKey: cantSeparateCompoundedInterest
      ? 'earnFlow.poolInfoScreen.infoBottomSheet.depositNoBreakdownDescription'
      : 'earnFlow.poolInfoScreen.infoBottomSheet.depositDescription',
  },
  tvl: {
    titleKey: 'earnFlow.poolInfoScreen.infoBottomSheet.tvlTitle',
    descriptionKey: 'earnFlow.poolInfoScreen.infoBottomSheet.tvlDescription',
  },
  age: {
    titleKey: 'earnFlow.poolInfoScreen.infoBottomSheet.ageTitle',
    descriptionKey: 'earnFlow.poolInfoScreen.infoBottomSheet.ageDescription',
  },
  yieldRate: {
    titleKey: 'earnFlow.poolInfoScreen.infoBottomSheet.yieldRateTitle',
    descriptionKey: 'earnFlow.poolInfoScreen.infoBottomSheet.yieldRateDescription',
    descriptionUrl: manageUrl,
  },
  dailyYieldRate: {
    titleKey: 'earnFlow.poolInfoScreen.infoBottomSheet.dailyYieldRateTitle',
    descriptionKey: 'earnFlow.poolInfoScreen.infoBottomSheet.dailyYieldRateDescription',
    descriptionUrl: manageUrl,
    linkKey: 'earnFlow.poolInfoScreen.infoBottomSheet.dailyYieldRateLink',
    linkUrl: manageUrl,
  },
  safetyScore: {
    titleKey: 'earnFlow.poolInfoScreen.infoBottomSheet.safetyScoreTitle',
    descriptionKey: 'earnFlow.poolInfoScreen.infoBottomSheet.safetyScoreDescription',
    linkKey: 'earnFlow.poolInfoScreen.infoBottomSheet.safetyScoreRateLink',
    linkUrl: manageUrl,
  },
})

interface Props extends Explanation {
  infoBottomSheetRef: RefObject<BottomSheetHandle | null>
  providerName: string
}

export default function InfoBottomSheet({
  infoBottomSheetRef,
  titleKey,
  descriptionKey,
  descriptionUrl,
  providerName,
  linkKey,
  linkUrl,
}: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  return (
    <BottomSheet forwardedRef={infoBottomSheetRef} title={t(titleKey)} testId="InfoBottomSheet">
      <View style={styles.content}>
        <Text style={styles.description}>
          <Trans i18nKey={descriptionKey} values={{ providerName }}>
            {descriptionUrl ? (
              <Text
                role="link"
                style={styles.link}
                onPress={() => dispatch(openUrl(descriptionUrl, true))}
              />
            ) : (
              <Text />
            )}
          </Trans>
        </Text>
        {!!linkKey && !!linkUrl && (
          <OutsideLink text={t(linkKey, { providerName })} url={linkUrl} />
        )}
        <Button
          type={BtnTypes.SECONDARY}
          size={BtnSizes.FULL}
          text={t('earnFlow.poolInfoScreen.infoBottomSheet.gotIt')}
          onPress={() => infoBottomSheetRef.current?.close()}
        />
      </View>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  content: { gap: Spacing.Regular16 },
  description: typeScale.bodySmall,
  link: { textDecorationLine: 'underline' },
})
