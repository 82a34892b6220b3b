const LEVEL = 0.22
const LEAD_SECONDS = 0.02
const TAIL_SECONDS = 0.05
const NOISE_SECONDS = 2
/** An exponential ramp can't reach zero. */
const SILENT = 0.0001

interface Sound {
  /** The frequency glides there. */
  to?: number
  volume?: number
}
/** The glide takes the whole length, or only these seconds. */
type Tone = Sound & { wave?: OscillatorType; attack?: number; glide?: number }
/** Without an attack it begins at its loudest. */
type Noise = Sound & { filter?: BiquadFilterType; q?: number; attack?: number }

/** Starts and lengths are seconds, counted from the cue's start. */
export interface Bus {
  tone: (hz: number, start: number, length: number, tone?: Tone) => void
  noise: (hz: number, start: number, length: number, noise?: Noise) => void
  /** A second bus, on which everything comes late, and again and again. */
  echo: (seconds: number, feedback: number) => Bus
}

const noises = new Map<number, AudioBuffer>()

function whiteNoise(context: BaseAudioContext): AudioBuffer {
  const { sampleRate } = context
  let buffer = noises.get(sampleRate)
  if (buffer) return buffer
  buffer = context.createBuffer(1, NOISE_SECONDS * sampleRate, sampleRate)
  const samples = buffer.getChannelData(0)
  for (let at = 0; at < samples.length; at++) samples[at] = Math.random() * 2 - 1
  noises.set(sampleRate, buffer)
  return buffer
}

function glide(frequency: AudioParam, hz: number, to: number | undefined, start: number, end: number): void {
  frequency.setValueAtTime(hz, start)
  if (to) frequency.exponentialRampToValueAtTime(to, end)
}

/** Sounds that are made as they play, into `input`. `zero` is when they start. */
export function voicesInto(
  context: BaseAudioContext,
  input: AudioNode,
  zero = context.currentTime,
  noiseOf: (context: BaseAudioContext) => AudioBuffer = whiteNoise,
): Pick<Bus, 'tone' | 'noise'> {
  return {
    tone(hz, after, length, { wave = 'sine', to, volume = 1, attack = 0.01, glide: glided = length } = {}) {
      const [start, end] = [zero + after, zero + after + length]
      const source = new OscillatorNode(context, { type: wave })
      const level = new GainNode(context, { gain: SILENT })
      glide(source.frequency, hz, to, start, start + glided)
      level.gain
        .setValueAtTime(SILENT, start)
        .exponentialRampToValueAtTime(volume, start + attack)
        .exponentialRampToValueAtTime(SILENT, end)
      source.connect(level).connect(input)
      source.start(start)
      source.stop(end + TAIL_SECONDS)
    },
    noise(hz, after, length, { filter = 'bandpass', to, q = 1, volume = 1, attack = 0 } = {}) {
      const [start, end] = [zero + after, zero + after + length]
      const source = new AudioBufferSourceNode(context, { buffer: noiseOf(context), loop: true })
      const band = new BiquadFilterNode(context, { type: filter, Q: q })
      const level = new GainNode(context, { gain: attack ? SILENT : 1 })
      glide(band.frequency, hz, to, start, end)
      if (attack)
        level.gain.setValueAtTime(SILENT, start).exponentialRampToValueAtTime(volume, start + attack)
      else level.gain.setValueAtTime(volume, start)
      level.gain.exponentialRampToValueAtTime(SILENT, end)
      source.connect(band).connect(level).connect(input)
      source.start(start, Math.random())
      source.stop(end + TAIL_SECONDS)
    },
  }
}

export function openBus(context: BaseAudioContext, loudness: number): Bus {
  const zero = context.currentTime + LEAD_SECONDS
  function output(gain: number): AudioNode {
    const node = new GainNode(context, { gain: LEVEL * gain })
    node.connect(context.destination)
    return node
  }
  const busInto = (input: AudioNode): Bus => ({
    ...voicesInto(context, input, zero),
    echo(seconds, feedback) {
      const delay = new DelayNode(context, { delayTime: seconds })
      delay.connect(new GainNode(context, { gain: feedback })).connect(delay)
      delay.connect(output(1))
      return busInto(delay)
    },
  })
  return busInto(output(loudness))
}
