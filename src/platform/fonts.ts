/** The four faces of the app's typeface. Phones have them built in (app.config.ts). */
export const Inter = {
  Regular: 'Inter-Regular',
  Medium: 'Inter-Medium',
  SemiBold: 'Inter-SemiBold',
  Bold: 'Inter-Bold',
}
