export const median = (times: number[]): number =>
  times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]!

async function timeOf(step: () => Promise<unknown>): Promise<number> {
  const start = performance.now()
  await step()
  return performance.now() - start
}

/** The median times, in ms, of two steps that take turns, so that a busy machine slows both down. */
export async function medianTimes(
  rounds: number,
  step: () => Promise<unknown>,
  other: () => Promise<unknown>
): Promise<[number, number]> {
  const times: number[] = []
  const others: number[] = []
  for (let round = 0; round < rounds; round++) {
    times.push(await timeOf(step))
    others.push(await timeOf(other))
  }
  return [median(times), median(others)]
}

/** The line that tells a figure: a time in ms, and how it compares with another. */
export function figure(what: string, time: number, other: number): string {
  const inMs = (ms: number) => `${ms < 10 ? ms.toFixed(1) : ms.toFixed(0)} ms`
  return `${what}: ${(time / other).toFixed(2)} times (${inMs(time)} against ${inMs(other)})`
}

/** Prints a figure that has a limit, a tenth above what it was on a quiet machine. One beyond fails the benchmark. */
export function tellLimited(line: string, value: number, limit: number): void {
  const holds = value <= limit
  console.info(`${holds ? '✓' : '✗'} ${line}; limit ${limit}`)
  if (!holds) process.exitCode = 1
}
