/**
 * For something that takes a while and may be wanted otherwise meanwhile: one step at a time, and another as long as
 * something was asked since. The promise settles when the last wish is met.
 */
export function newest(step: () => Promise<void>): () => Promise<void> {
  let asked = false
  let running: Promise<void> | null = null
  async function run(): Promise<void> {
    try {
      while (asked) {
        asked = false
        await step()
      }
    } finally {
      running = null
    }
  }
  return () => {
    asked = true
    running ??= run()
    return running
  }
}
