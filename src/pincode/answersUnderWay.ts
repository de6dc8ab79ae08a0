/** The user's answers to dapps that are being carried out. Signing may ask for the PIN. */
export const answersUnderWay = new Set<object>()

export const isAnswering = () => answersUnderWay.size > 0
