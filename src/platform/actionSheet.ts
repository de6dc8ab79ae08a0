/** The system's own sheet of choices, of which the last one cancels. Only iOS has one. */
export const showActionSheet:
  | ((choices: string[], onChoice: (index: number) => void) => void)
  | undefined = undefined
