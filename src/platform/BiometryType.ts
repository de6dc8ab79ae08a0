/** How the device can recognise its owner, in the words of its keychain. */
export enum BiometryType {
  TouchID = 'TouchID',
  FaceID = 'FaceID',
  OpticID = 'OpticID',
  Fingerprint = 'Fingerprint',
  Face = 'Face',
  Iris = 'Iris',
}
