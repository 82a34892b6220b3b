const cores = () => (typeof navigator === 'undefined' ? 1 : navigator.hardwareConcurrency)

/** Cores that running builds keep busy. */
let busy = 0
const waiting: { wanted: number; start: () => void }[] = []

/**
 * Waits until a build may start, and gives the function that ends it. Builds start in their order, and together never
 * take more cores than the machine has; one that needs more runs alone.
 */
export async function enterQueue(wanted: number): Promise<() => void> {
  await new Promise<void>((start) => {
    waiting.push({ wanted, start })
    startNext()
  })
  return () => {
    busy -= wanted
    startNext()
  }
}

function startNext(): void {
  const [next] = waiting
  if (!next || (busy > 0 && busy + next.wanted > cores())) return
  waiting.shift()
  busy += next.wanted
  next.start()
  startNext()
}
