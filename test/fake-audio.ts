/** An audio context for tests that keeps what was started and never makes a sound. */
export class FakeAudioContext {
  state = 'running'
  sampleRate = 8000
  currentTime = 1
  destination = {}
  started: FakeSource[] = []
  onerror = () => {}
  suspend = async () => void (this.state = 'suspended')
  resume = async () => void (this.state = 'running')
  createGain = () => new FakeNode()
  createBufferSource = () => new FakeSource(this)
  createBuffer = (_channels: number, length: number) => ({ length, copyToChannel() {} })
}

class FakeNode {
  gain = {
    value: 1,
    cancelScheduledValues() {},
    setValueAtTime() {},
    linearRampToValueAtTime() {},
  }
  to: unknown
  connect<T>(to: T): T {
    this.to = to
    return to
  }
  disconnect() {}
}

class FakeSource extends FakeNode {
  context: FakeAudioContext
  buffer: unknown
  loop = false
  playbackRate = { value: 1 }
  startAt = 0
  stopAt: number | null = null
  #ended = () => {}

  constructor(context: FakeAudioContext) {
    super()
    this.context = context
  }
  get volume(): number {
    return (this.to as FakeNode).gain.value
  }
  addEventListener(_type: 'ended', listener: () => void) {
    this.#ended = listener
  }
  start(at: number) {
    this.startAt = at
    this.context.started.push(this)
  }
  stop(at: number) {
    this.stopAt = at
  }
  end() {
    this.#ended()
  }
}
