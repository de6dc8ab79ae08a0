/** The user's answers to dapps that are being carried out, each with what the PIN that it may ask for confirms. */
export const answersUnderWay = new Map<object, string | undefined>()

export const isAnswering = () => answersUnderWay.size > 0
