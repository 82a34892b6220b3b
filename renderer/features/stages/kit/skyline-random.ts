/** Numbers in [0, 1) that are the same on every screen for the same seed. */
export function skylineRandom(seed: number): () => number {
  let state = seed
  return () => (state = (state * 9301 + 49297) % 233280) / 233280
}
