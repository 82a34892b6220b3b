import { FakeMedia } from './fake-livekit.ts'

/** Stands in for the microphone's sound graph: it only remembers whether it lets anything through. */
export class MicPipeline {
  static all: MicPipeline[] = []
  /** The gate can't be loaded. */
  static broken = false
  static aiUnavailable = false
  sending = true
  held = false
  closed = false
  monitored = false
  /** How loud the user hears themselves, and where. */
  monitorOptions: object | undefined
  settings: { gate?: string }
  readonly aiUnavailable = MicPipeline.aiUnavailable
  readonly track = new FakeMedia('pipeline')
  onLevel: (level: object) => void = () => {}
  constructor(settings: object) {
    this.settings = settings
    MicPipeline.all.push(this)
  }
  private async ready(): Promise<void> {
    if (MicPipeline.broken) throw new Error('no gate')
  }
  setInput = () => this.ready()
  fxTrack = () => new FakeMedia('effect')
  async update(settings: object): Promise<void> {
    await this.ready()
    this.settings = settings
  }
  setSending = (on: boolean) => void (this.sending = on)
  setPtt = (held: boolean) => void (this.held = held)
  async monitor(on: boolean, options?: object): Promise<void> {
    await this.ready()
    this.monitored = on
    this.monitorOptions = options
  }
  meters = () => ({})
  close(): void {
    this.closed = true
    this.track.stop()
  }
}
