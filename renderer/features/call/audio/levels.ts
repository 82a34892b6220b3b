/** The level of a piece of sound in dBFS; silence is −120. */
export function levelDb(samples: Float32Array): number {
  let power = 0
  for (let at = 0; at < samples.length; at++) power += samples[at] ** 2
  return 10 * Math.log10(power / (samples.length || 1) + 1e-12)
}
