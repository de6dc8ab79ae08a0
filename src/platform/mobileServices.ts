import { hasGms, hasHms } from 'react-native-device-info'

/** The makers' services that an Android phone may come with. */
export const mobileServices = {
  hasGoogle: () => hasGms(),
  /** Needs Huawei's own library in the build; without it the answer is no. */
  hasHuawei: () => hasHms(),
}
