export const pause = (duration: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, duration))
