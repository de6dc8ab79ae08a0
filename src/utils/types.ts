/** Zero, false and the empty text are present. */
export function isPresent<T>(value: T | null | undefined): value is T {
  return value !== null && value !== undefined
}

/** Whether a value is an object with keys. A list is none. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Marks a branch that exhaustive handling never reaches; the compiler objects when it can be. */
export function assertNever(value: never): never {
  throw new Error(`Unexpected object: ${value}`)
}

export function assertUnreachable(_value: never): never {
  throw new Error(`Didn't expect to get here`)
}
