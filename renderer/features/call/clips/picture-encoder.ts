import type { Recorded } from './timeline.ts'

const FPS = 30
const KEY_EVERY_MS = 2000
/** Frames that the encoder may owe before new ones are left out. */
const MAX_BACKLOG = 4

type Choice = [codec: string, kind: 'avc' | 'vp9', width: number, height: number, bitrate: number]
const CHOICES: Choice[] = [
  ['avc1.4d0028', 'avc', 1920, 1080, 8_000_000],
  ['vp09.00.40.08', 'vp9', 1920, 1080, 8_000_000],
  ['avc1.4d0028', 'avc', 1280, 720, 4_000_000],
  ['avc1.42001f', 'avc', 1280, 720, 4_000_000],
  ['vp09.00.31.08', 'vp9', 1280, 720, 4_000_000],
]

interface Format {
  kind: 'avc' | 'vp9'
  width: number
  height: number
  /** The graphics card does the work. */
  hardware: boolean
  config: VideoEncoderConfig
}

async function chooseFormat(): Promise<Format> {
  // A processor that encodes all the time shall have the smaller picture to do.
  const attempts = [
    ...CHOICES.map((choice) => ({ choice, hardware: true })),
    ...CHOICES.filter(([, , width]) => width === 1280).map((choice) => ({ choice, hardware: false })),
  ]
  for (const { choice, hardware } of attempts) {
    const [codec, kind, width, height, bitrate] = choice
    const config: VideoEncoderConfig = {
      codec,
      width,
      height,
      bitrate,
      framerate: FPS,
      latencyMode: 'realtime',
      hardwareAcceleration: hardware ? 'prefer-hardware' : 'no-preference',
      ...(kind === 'avc' && { avc: { format: 'avc' } }),
    }
    const { supported } = await VideoEncoder.isConfigSupported(config).catch(() => ({ supported: false }))
    if (supported) return { kind, width, height, hardware, config }
  }
  throw new Error('Nenhum codificador de vídeo disponível')
}

/** Encodes pictures and keeps what comes out. */
export class PictureEncoder {
  readonly format: Format
  frames: Recorded<EncodedVideoChunk>[] = []
  /** How the frames are to be decoded. */
  decoder: VideoDecoderConfig | null = null
  private readonly encoder: VideoEncoder
  private lastKey = -KEY_EVERY_MS

  static async open(): Promise<PictureEncoder> {
    return new PictureEncoder(await chooseFormat())
  }

  private constructor(format: Format) {
    this.format = format
    this.encoder = new VideoEncoder({
      output: (chunk, metadata) => {
        this.frames.push({ chunk, at: chunk.timestamp, key: chunk.type === 'key' })
        if (metadata?.decoderConfig) this.decoder = metadata.decoderConfig
      },
      error: (error) => console.warn('Clipe (vídeo):', error),
    })
    this.encoder.configure(format.config)
  }

  /** The encoder ends by itself when the graphics card is lost. */
  get ended(): boolean {
    return this.encoder.state === 'closed'
  }
  get busy(): boolean {
    return this.encoder.encodeQueueSize > MAX_BACKLOG
  }

  encode(canvas: OffscreenCanvas, now: number): void {
    const picture = new VideoFrame(canvas, {
      timestamp: Math.round(now * 1000),
      duration: Math.round(1_000_000 / FPS),
    })
    const keyFrame = now - this.lastKey >= KEY_EVERY_MS
    try {
      this.encoder.encode(picture, { keyFrame })
      if (keyFrame) this.lastKey = now
    } finally {
      picture.close()
    }
  }

  flush = () => this.encoder.flush().catch(() => {})

  close(): void {
    if (!this.ended) this.encoder.close()
    this.frames = []
  }
}
