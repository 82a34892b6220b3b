import { type Recorded, soundTime } from './timeline.ts'

// Not in the DOM library yet.
declare const MediaStreamTrackProcessor: new (init: { track: MediaStreamTrack }) => {
  readable: ReadableStream<AudioData>
}

const RATE = 48_000
const CHANNELS = 2
const CODECS = [
  ['mp4a.40.2', 'aac'],
  ['opus', 'opus'],
] as const

async function chooseCodec(sampleRate: number) {
  for (const [codec, kind] of CODECS) {
    const config = { codec, sampleRate, numberOfChannels: CHANNELS, bitrate: 128_000 }
    const { supported } = await AudioEncoder.isConfigSupported(config).catch(() => ({ supported: false }))
    if (supported) return { kind, config }
  }
  return null
}

/** Mixes tracks and keeps their sound encoded. */
export class SoundRecorder {
  frames: Recorded<EncodedAudioChunk>[] = []
  decoder: AudioDecoderConfig | null = null
  kind: 'aac' | 'opus' = 'aac'
  private readonly context: AudioContext
  private readonly mix: MediaStreamAudioDestinationNode
  private readonly inputs = new Map<string, { track: MediaStreamTrack; node: AudioNode }>()
  private encoder: AudioEncoder | null = null
  private closed = false

  constructor() {
    // Without an output device: a recorder that held one would keep the computer from going to sleep.
    const options = { sampleRate: RATE, latencyHint: 'playback', sinkId: { type: 'none' } } as const
    this.context = new AudioContext(options as AudioContextOptions)
    this.mix = new MediaStreamAudioDestinationNode(this.context, { channelCount: CHANNELS })
    this.record().catch((error: unknown) => console.warn('Clipe (áudio):', error))
  }

  /** Mixes exactly these tracks from now on. */
  setTracks(tracks: ReadonlyMap<string, MediaStreamTrack>): void {
    for (const [key, { track, node }] of this.inputs) {
      if (tracks.get(key) === track) continue
      node.disconnect()
      this.inputs.delete(key)
    }
    for (const [key, track] of tracks) {
      if (this.inputs.has(key)) continue
      const node = this.context.createMediaStreamSource(new MediaStream([track]))
      node.connect(this.mix)
      this.inputs.set(key, { track, node })
    }
    if (this.context.state === 'suspended') this.context.resume().catch(() => {})
  }

  private async record(): Promise<void> {
    const choice = await chooseCodec(this.context.sampleRate)
    // Without a codec clips are silent.
    if (!choice || this.closed) return
    this.kind = choice.kind
    /** From the sound's clock to the page's. */
    let offset: number | null = null
    const encoder = new AudioEncoder({
      output: (chunk, metadata) => {
        const at = soundTime(this.frames.at(-1), chunk.timestamp + offset!)
        this.frames.push({ chunk, at, key: true })
        if (metadata?.decoderConfig) this.decoder = metadata.decoderConfig
      },
      error: (error) => console.warn('Clipe (áudio):', error),
    })
    encoder.configure(choice.config)
    this.encoder = encoder

    const [track] = this.mix.stream.getAudioTracks()
    const reader = new MediaStreamTrackProcessor({ track }).readable.getReader()
    for (;;) {
      const { done, value: sound } = await reader.read()
      if (done) return
      offset ??= Math.round(performance.now() * 1000) - sound.timestamp
      if (encoder.state === 'configured') encoder.encode(sound)
      sound.close()
    }
  }

  flush = async () => {
    if (this.encoder?.state === 'configured') await this.encoder.flush().catch(() => {})
  }

  close(): void {
    this.closed = true
    this.setTracks(new Map())
    for (const track of this.mix.stream.getTracks()) track.stop()
    if (this.encoder && this.encoder.state !== 'closed') this.encoder.close()
    this.context.close().catch(() => {})
    this.frames = []
  }
}
