import { type Recorded, soundTime } from './timeline.ts'

const CODECS = [
  ['mp4a.40.2', 'aac'],
  ['opus', 'opus'],
] as const

async function chooseCodec() {
  for (const [codec, kind] of CODECS) {
    const config = { codec, sampleRate: 48_000, numberOfChannels: 2, bitrate: 128_000 }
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
  /** From the sound's clock to this thread's. */
  private offset: number | null = null

  /** Null where no codec is to be had: clips are silent then. */
  static async open(): Promise<SoundEncoder | null> {
    const choice = await chooseCodec()
    return choice && new SoundEncoder(choice.kind, choice.config)
  }

  private constructor(kind: 'aac' | 'opus', config: AudioEncoderConfig) {
    this.kind = kind
    this.encoder = new AudioEncoder({
      output: (chunk, metadata) => {
        const at = soundTime(this.frames.at(-1), chunk.timestamp + this.offset!)
        this.frames.push({ chunk, at, key: true })
        if (metadata?.decoderConfig) this.decoder = metadata.decoderConfig
      },
      error: (error) => console.warn('Clipe (áudio):', error),
    })
    this.encoder.configure(config)
  }

  encode(sound: AudioData): void {
    this.offset ??= Math.round(performance.now() * 1000) - sound.timestamp
    if (this.encoder.state === 'configured') this.encoder.encode(sound)
  }

  /** Forgets what no clip can reach any more. */
  forget(before: number): void {
    const kept = this.frames.findIndex(({ at }) => at >= before)
    this.frames.splice(0, Math.max(0, kept))
  }

  flush = async () => {
    if (this.encoder.state === 'configured') await this.encoder.flush().catch(() => {})
  }

  close(): void {
    if (this.encoder.state !== 'closed') this.encoder.close()
  }
}
