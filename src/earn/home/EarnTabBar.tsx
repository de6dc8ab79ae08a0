import { useTranslation } from 'react-i18next'
import Tabs from 'src/components/Tabs'
import { EarnTabType } from 'src/earn/types'

interface Props {
  activeTab: EarnTabType
  onChange: (tab: EarnTabType) => void
}

export default function EarnTabBar({ activeTab, onChange }: Props) {
  const { t } = useTranslation()
  const tabs = [
    { tab: EarnTabType.AllPools, label: t('earnFlow.poolFilters.allPools') },
    { tab: EarnTabType.MyPools, label: t('earnFlow.poolFilters.myPools') },
  ]
  return <Tabs tabs={tabs} activeTab={activeTab} onChange={onChange} testID="Earn/TabBar" />
}
