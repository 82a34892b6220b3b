/**
 * For what names no target, such as the next level: asked again before the answer, say by somebody who has looked
 * elsewhere meanwhile, it is the same wish. Sent twice it would be paid twice.
 */
export function joined<T>(task: () => Promise<T>): () => Promise<T> {
  let running: Promise<T> | null = null
  return () =>
    (running ??= task().finally(() => {
      running = null
    }))
}
