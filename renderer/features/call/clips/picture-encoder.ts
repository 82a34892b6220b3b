import { fit, GROUND } from './layout.ts'
import type { Recorded } from './timeline.ts'

const FPS = 30
const KEY_EVERY_MS = 2000
/** Frames that the encoder may owe before new ones are left out. */
const MAX_BACKLOG = 4
/** Two shapes that differ by less look the same. */
const SAME_SHAPE = 0.01

type Choice = [codec: string, kind: 'avc' | 'vp9', maxWidth: number, maxHeight: number, bitrate: number]
const CHOICES: Choice[] = [
  ['avc1.4d0028', 'avc', 1920, 1080, 8_000_000],
  ['vp09.00.40.08', 'vp9', 1920, 1080, 8_000_000],
  ['avc1.4d0028', 'avc', 1280, 720, 4_000_000],
  ['avc1.42001f', 'avc', 1280, 720, 4_000_000],
  ['vp09.00.31.08', 'vp9', 1280, 720, 4_000_000],
]

interface Size {
  width: number
  height: number
}

export interface Format extends Size {
  kind: 'avc' | 'vp9'
  /** The graphics card does the work. */
  hardware: boolean
  config: VideoEncoderConfig
}

async function chooseFormat(pictures: Size): Promise<Format> {
  // A processor that encodes all the time shall have the smaller picture to do.
  const attempts = [
    ...CHOICES.map((choice) => ({ choice, hardware: true })),
    ...CHOICES.filter(([, , width]) => width === 1280).map((choice) => ({ choice, hardware: false })),
  ]
  for (const { choice, hardware } of attempts) {
    const [codec, kind, maxWidth, maxHeight, bitrate] = choice
    const scale = Math.min(1, maxWidth / pictures.width, maxHeight / pictures.height)
    // The codecs take no odd lengths.
    const [width, height] = [pictures.width, pictures.height].map(
      (side) => 2 * Math.floor((side * scale) / 2),
    )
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

/** For the largest pictures. Rejects where the computer can't record. */
export const largestFormat = (): Promise<Format> => chooseFormat({ width: 1920, height: 1080 })

/** Encodes pictures and keeps what comes out. */
export class PictureEncoder {
  readonly format: Format
  frames: Recorded<EncodedVideoChunk>[] = []
  /** How the frames are to be decoded. */
  decoder: VideoDecoderConfig | null = null
  private readonly encoder: VideoEncoder
  private lastKey = -KEY_EVERY_MS
  /** For pictures of another shape. */
  private brush: OffscreenCanvasRenderingContext2D | null = null

  /** For pictures of this size; those of another shape get bars beside them. */
  static async open(pictures: Size): Promise<PictureEncoder> {
    return new PictureEncoder(await chooseFormat(pictures))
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

  suits({ displayWidth, displayHeight }: VideoFrame): boolean {
    const { width, height } = this.format
    return Math.abs((displayWidth * height) / (displayHeight * width) - 1) < SAME_SHAPE
  }

  encode(picture: VideoFrame, now: number): void {
    const frame = new VideoFrame(this.suits(picture) ? picture : this.withBars(picture), {
      timestamp: Math.round(now * 1000),
      duration: Math.round(1_000_000 / FPS),
    })
    const keyFrame = now - this.lastKey >= KEY_EVERY_MS
    try {
      this.encoder.encode(frame, { keyFrame })
      if (keyFrame) this.lastKey = now
    } finally {
      frame.close()
    }
  }

  private withBars(picture: VideoFrame): OffscreenCanvas {
    const { width, height } = this.format
    this.brush ??= new OffscreenCanvas(width, height).getContext('2d', { alpha: false })!
    const whole = { x: 0, y: 0, w: width, h: height }
    const { x, y, w, h } = fit(picture.displayWidth, picture.displayHeight, whole, 'contain')
    this.brush.fillStyle = GROUND
    this.brush.fillRect(0, 0, width, height)
    this.brush.drawImage(picture, x, y, w, h)
    return this.brush.canvas
  }

  flush = () => this.encoder.flush().catch(() => {})

  close(): void {
    if (!this.ended) this.encoder.close()
  }
}
