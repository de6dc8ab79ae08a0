import { Asset } from 'expo-asset'

// A page draws its text in the system's typeface until a face has arrived, and fetches only the faces
// that it uses.
function face(name: string, file: number) {
  if (typeof FontFace !== 'undefined') {
    const source = `url("${Asset.fromModule(file).uri}")`
    document.fonts.add(new FontFace(name, source, { display: 'swap' }))
  }
  return `${name}, System`
}

export const Inter = {
  Regular: face(
    'Inter-Regular',
    require('@expo-google-fonts/inter/400Regular/Inter_400Regular.ttf')
  ),
  Medium: face('Inter-Medium', require('@expo-google-fonts/inter/500Medium/Inter_500Medium.ttf')),
  SemiBold: face(
    'Inter-SemiBold',
    require('@expo-google-fonts/inter/600SemiBold/Inter_600SemiBold.ttf')
  ),
  Bold: face('Inter-Bold', require('@expo-google-fonts/inter/700Bold/Inter_700Bold.ttf')),
}
