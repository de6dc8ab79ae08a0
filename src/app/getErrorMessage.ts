const STACK_CHARACTERS = 100

/** What the error screen and support get to read of an error. */
export function getErrorMessage({ message, name, stack }: Error): string {
  const text = (message || name || 'unknown').replaceAll('Error:', '')
  return stack ? `${text} in ${stack.slice(0, STACK_CHARACTERS)}` : text
}
