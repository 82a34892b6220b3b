const SECONDS = 2

let noise: AudioBuffer | undefined

/** A smoothed random walk, duller than white noise: earth, water and wind. For `voicesInto`. */
export function softNoise(context: BaseAudioContext): AudioBuffer {
  const { sampleRate } = context
  if (noise?.sampleRate === sampleRate) return noise
  noise = context.createBuffer(1, SECONDS * sampleRate, sampleRate)
  const samples = noise.getChannelData(0)
  let walk = 0
  for (let at = 0; at < samples.length; at++) {
    walk = (walk + 0.02 * (Math.random() * 2 - 1)) / 1.02
    samples[at] = 3.5 * walk
  }
  return noise
}
