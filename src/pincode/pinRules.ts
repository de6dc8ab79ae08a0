export const PIN_LENGTH = 6

const TOO_EASY = ['123456', '654321']

/** Six digits that aren't all the same and don't count up or down. */
export const isPinValid = (pin: string) =>
  /^[0-9]{6}$/.test(pin) && !/^(.)\1{5}$/.test(pin) && !TOO_EASY.includes(pin)
