import { type Arrived, type Recorded, SECOND, soundLag, soundTime } from './timeline.ts'

const SAMPLE_RATE = 48_000
const CHANNELS = 2
/** A piece waits for so much later sound, which tells whether it was only delivered late. */
const LOOKAHEAD = SECOND / 2
/** Sound and picture may be so far apart. */
const TOLERANCE = SECOND / 10
/** Longer than any clip. A computer that slept for hours gets no hours of silence. */
const SILENCE_MAX = 66 * SECOND
/** Nobody hears less. */
const QUIET = 0.0002

interface Piece extends Arrived {
  /** One channel after the other. */
  samples: Float32Array<ArrayBuffer>
}

const durationOf = (samples: Float32Array) => (samples.length / CHANNELS / SAMPLE_RATE) * SECOND

function samplesOf(sound: AudioData): Piece['samples'] {
  const { numberOfFrames, numberOfChannels } = sound
  const samples = new Float32Array(numberOfFrames * CHANNELS)
  for (let channel = 0; channel < CHANNELS; channel++) {
    const planeIndex = Math.min(channel, numberOfChannels - 1)
    sound.copyTo(samples.subarray(channel * numberOfFrames), { planeIndex, format: 'f32-planar' })
  }
  return samples
}

const CODECS = [
  ['mp4a.40.2', 'aac'],
  ['opus', 'opus'],
] as const

async function chooseCodec() {
  for (const [codec, kind] of CODECS) {
    const config = { codec, sampleRate: SAMPLE_RATE, numberOfChannels: CHANNELS, bitrate: 128_000 }
    const { supported } = await AudioEncoder.isConfigSupported(config).catch(() => ({ supported: false }))
    if (supported) return { kind, config }
  }
  return null
}

/** Encodes sound and keeps what comes out. */
export class SoundEncoder {
  readonly kind: 'aac' | 'opus'
  frames: Recorded<EncodedAudioChunk>[] = []
  /** How the frames are to be decoded. */
  decoder: AudioDecoderConfig | null = null
  private readonly encoder: AudioEncoder
  private readonly waiting: Piece[] = []
  /** How long nothing has been heard. */
  private silence = 0
  /** The sound's clock: how much the encoder has been given. */
  private given = 0
  /** From the sound's clock to this thread's. */
  private offset = performance.now() * 1000

  /** Null where no codec is to be had: clips are silent then. */
  static async open(): Promise<SoundEncoder | null> {
    const choice = await chooseCodec()
    return choice && new SoundEncoder(choice.kind, choice.config)
  }

  private constructor(kind: 'aac' | 'opus', config: AudioEncoderConfig) {
    this.kind = kind
    this.encoder = new AudioEncoder({
      output: (chunk, metadata) => {
        const at = soundTime(this.frames.at(-1), chunk.timestamp + this.offset)
        this.frames.push({ chunk, at, key: true })
        if (metadata?.decoderConfig) this.decoder = metadata.decoderConfig
      },
      error: (error) => console.warn('Clipe (áudio):', error),
    })
    this.encoder.configure(config)
  }

  encode(sound: AudioData): void {
    const samples = samplesOf(sound)
    const duration = durationOf(samples)
    this.silence = samples.every((sample) => Math.abs(sample) < QUIET) ? this.silence + duration : 0
    // Most of a call is silent. What is longer than a pause for breath becomes a gap, like that of a stall.
    if (this.silence > LOOKAHEAD) return
    this.waiting.push({ samples, duration, arrived: performance.now() * 1000 })
    while (this.waiting.reduce((sum, { duration }) => sum + duration, 0) > LOOKAHEAD) this.placeNext()
  }

  /** Players ignore gaps between the pieces' times: the file must have them as silence. */
  private placeNext(): void {
    const lag = soundLag(this.waiting, this.offset + this.given)
    const { samples } = this.waiting.shift()!
    if (lag < -TOLERANCE) return
    if (lag > TOLERANCE) {
      const silence = Math.min(lag, SILENCE_MAX)
      this.give(new Float32Array(Math.round((silence / SECOND) * SAMPLE_RATE) * CHANNELS))
      this.offset += lag - silence
    }
    this.give(samples)
  }

  private give(data: Piece['samples']): void {
    if (this.encoder.state !== 'configured') return
    const sound = new AudioData({
      data,
      format: 'f32-planar',
      sampleRate: SAMPLE_RATE,
      numberOfChannels: CHANNELS,
      numberOfFrames: data.length / CHANNELS,
      timestamp: Math.round(this.given),
    })
    this.given += durationOf(data)
    this.encoder.encode(sound)
    sound.close()
  }

  /** Forgets what no clip can reach any more. */
  forget(before: number): void {
    const kept = this.frames.findIndex(({ at }) => at >= before)
    this.frames.splice(0, Math.max(0, kept))
  }

  flush = async () => {
    while (this.waiting.length) this.placeNext()
    if (this.encoder.state === 'configured') await this.encoder.flush().catch(() => {})
  }

  close(): void {
    if (this.encoder.state !== 'closed') this.encoder.close()
  }
}
