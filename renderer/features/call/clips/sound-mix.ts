// Not in the DOM library yet.
declare const MediaStreamTrackProcessor: new (init: { track: MediaStreamTrack }) => {
  readable: ReadableStream<AudioData>
}

/** Mixes the sounds of a call into one. */
export class SoundMix {
  /** Ends when the mix is closed. */
  readonly sound: ReadableStream<AudioData>
  private readonly context: AudioContext
  private readonly track: MediaStreamTrack
  private readonly output: MediaStreamAudioDestinationNode
  private readonly inputs = new Map<string, { track: MediaStreamTrack; node: AudioNode }>()

  constructor() {
    // Without an output device: a recorder that held one would keep the computer from going to sleep.
    const options = { sampleRate: 48_000, latencyHint: 'playback', sinkId: { type: 'none' } } as const
    this.context = new AudioContext(options as AudioContextOptions)
    this.output = new MediaStreamAudioDestinationNode(this.context, { channelCount: 2 })
    this.track = this.output.stream.getAudioTracks()[0]
    this.sound = new MediaStreamTrackProcessor({ track: this.track }).readable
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
      node.connect(this.output)
      this.inputs.set(key, { track, node })
    }
    if (this.context.state === 'suspended') this.context.resume().catch(() => {})
  }

  close(): void {
    this.setTracks(new Map())
    this.track.stop()
    this.context.close().catch(() => {})
  }
}
