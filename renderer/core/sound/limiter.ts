/**
 * The way to the speakers for sounds of which many may come at once: beyond full scale they would crackle. To be opened
 * with its context, since what comes in its first tenth of a second is too quiet.
 */
export function limitedOutput(context: BaseAudioContext): AudioNode {
  const limiter = new DynamicsCompressorNode(context, {
    threshold: -2,
    knee: 0,
    ratio: 20,
    attack: 0.001,
    release: 0.1,
  })
  limiter.connect(context.destination)
  return limiter
}
