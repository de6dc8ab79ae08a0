/** More was to be spent than the wallet has. Screens tell which token it lacks. */
export class NotEnoughTokensError extends Error {
  override readonly name = 'NotEnoughTokensError'

  constructor(
    message: string,
    readonly tokenSymbol: string
  ) {
    super(message)
  }
}
