import type { SettingsEvents } from 'src/analytics/Events'

type Toggle = { enabled: boolean }

export interface AccountEventProperties {
  [SettingsEvents.language_select]: { language: string }
  [SettingsEvents.pin_require_on_load]: Toggle
  [SettingsEvents.settings_analytics]: Toggle
  [SettingsEvents.settings_haptic_feedback]: Toggle
}
