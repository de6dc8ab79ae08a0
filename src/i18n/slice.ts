import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { updateRemoteConfigValues } from 'src/app/actions'
import { REMOTE_CONFIG_VALUES_DEFAULTS } from 'src/firebase/remoteConfigValuesDefaults'

export interface State {
  /** Null until a language is chosen. */
  language: string | null
  allowOtaTranslations: boolean
  /** The distribution's time stamp of the stored over-the-air texts. */
  otaTranslationsLastUpdate: number
  /** The app's version under which they were fetched. */
  otaTranslationsAppVersion: string
  otaTranslationsLanguage: string
}

const initialState: State = {
  language: null,
  allowOtaTranslations: REMOTE_CONFIG_VALUES_DEFAULTS.allowOtaTranslations,
  otaTranslationsLastUpdate: 0,
  otaTranslationsAppVersion: '0',
  otaTranslationsLanguage: '',
}

type OtaTranslations = Pick<
  State,
  'otaTranslationsLastUpdate' | 'otaTranslationsAppVersion' | 'otaTranslationsLanguage'
>

const slice = createSlice({
  name: 'i18n',
  initialState,
  reducers: {
    setLanguage: (state, { payload }: PayloadAction<string>) => {
      state.language = payload
    },
    otaTranslationsUpdated: (state, { payload }: PayloadAction<OtaTranslations>) => ({
      ...state,
      ...payload,
    }),
  },
  extraReducers: (builder) =>
    builder.addCase(updateRemoteConfigValues, (state, { payload: { configValues } }) => {
      state.allowOtaTranslations = configValues.allowOtaTranslations
    }),
})

export const { setLanguage, otaTranslationsUpdated } = slice.actions
export const { reducer } = slice
