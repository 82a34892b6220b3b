/*
 * Builds a graph in which a voice passes through dry gains from input to output, with a side
 * branch for each effect. Calling set decides two things per effect: feed connects or cuts its
 * branch, and fade moves the gains that mix dry and wet. Echo and cave both start behind the radio
 * stage, so they repeat the voice as already changed. After stop a graph can't be used again,
 * because its oscillator can't restart.
 */
import pitchWorklet from './pitch.worklet.ts?worker&url'
import { NO_FX, type VoiceFxParams } from './voice-fx.ts'

/** Must have ended in a context before a graph is built on it. */
export const loadPitchWorklet = (context: BaseAudioContext) => context.audioWorklet.addModule(pitchWorklet)

/** Everything in the voice's way is mono. */
export function monoGain(context: BaseAudioContext, gain = 1): GainNode {
  return new GainNode(context, { gain, channelCount: 1, channelCountMode: 'explicit' })
}

function softClip(drive: number): Float32Array<ArrayBuffer> {
  return Float32Array.from({ length: 1024 }, (_, at) => {
    // Spreads the 1024 points over −1 to 1. The curve keeps both ends and lifts what lies between:
    // with a drive of 6, 0.1 becomes about 0.44 and 0.5 becomes 0.875.
    const x = (at / 1023) * 2 - 1
    return ((1 + drive) * x) / (1 + drive * Math.abs(x))
  })
}

function caveResponse(context: BaseAudioContext, seconds: number): AudioBuffer {
  const length = Math.floor(context.sampleRate * seconds)
  const response = context.createBuffer(1, length, context.sampleRate)
  const samples = response.getChannelData(0)
  // Noise under a falling envelope, which halfway through is down to 0.5 ** 2.6, about 0.16.
  for (let at = 0; at < length; at++) samples[at] = (Math.random() * 2 - 1) * (1 - at / length) ** 2.6
  return response
}

type Effect = keyof VoiceFxParams

/** The voice's effects one after the other: pitch, robot and radio replace it, echo and cave are added on top. */
export class VoiceFxGraph {
  readonly input: GainNode
  readonly output: GainNode
  private readonly context: BaseAudioContext
  private readonly pitch: AudioWorkletNode
  private readonly robot: OscillatorNode
  private readonly gains: Record<string, GainNode>
  /** Where each effect is fed from and into; one that is off gets nothing and so costs next to nothing. */
  private readonly feeds: Record<Effect, [AudioNode, AudioNode]>
  private readonly fed = new Set<Effect>()

  constructor(context: BaseAudioContext) {
    this.context = context
    const gain = (value = 1) => monoGain(context, value)
    const chain = (...nodes: AudioNode[]) =>
      void nodes.reduce((from, to) => {
        from.connect(to)
        return to
      })
    this.input = gain()
    this.output = gain()
    const afterPitch = gain()
    const afterRobot = gain()
    const afterRadio = gain()
    const gains = {
      pitchDry: gain(),
      pitchWet: gain(0),
      robotDry: gain(),
      robotWet: gain(0),
      radioDry: gain(),
      radioWet: gain(0),
      echoBack: gain(0),
      echoWet: gain(0),
      caveWet: gain(0),
    }
    this.gains = gains

    this.pitch = new AudioWorkletNode(context, 'kiv-pitch', { outputChannelCount: [1] })
    chain(this.input, gains.pitchDry, afterPitch)
    chain(this.pitch, gains.pitchWet, afterPitch)

    // A gain that follows a sine around 0 multiplies the voice by it.
    const ring = gain(0)
    this.robot = new OscillatorNode(context, { frequency: 52 })
    this.robot.connect(ring.gain)
    this.robot.start()
    chain(afterPitch, gains.robotDry, afterRobot)
    chain(ring, gains.robotWet, afterRobot)

    const radio = new BiquadFilterNode(context, { type: 'highpass', frequency: 450, Q: 0.9 })
    const narrow = new BiquadFilterNode(context, { type: 'lowpass', frequency: 3200, Q: 1.2 })
    const clip = new WaveShaperNode(context, { curve: softClip(6), oversample: '2x' })
    chain(afterRobot, gains.radioDry, afterRadio, this.output)
    chain(radio, narrow, clip, gains.radioWet, afterRadio)

    const echo = new DelayNode(context, { maxDelayTime: 1, delayTime: 0.26 })
    // The loop is allowed because a DelayNode lies in it. With echo at 1 the repeats come every
    // 0.26 s at 1, 0.45, 0.2 and so on, dying away because the feedback stays below 1.
    chain(echo, gains.echoBack, echo)
    chain(echo, gains.echoWet, this.output)

    const cave = new ConvolverNode(context, { buffer: caveResponse(context, 2.2) })
    chain(cave, gains.caveWet, this.output)

    this.feeds = {
      pitch: [this.input, this.pitch],
      robot: [afterPitch, ring],
      radio: [afterRobot, radio],
      echo: [afterRadio, echo],
      cave: [afterRadio, cave],
    }
  }

  set(params: VoiceFxParams | null): void {
    const { pitch, robot, radio, echo, cave } = params ?? NO_FX
    // A shift too small to matter takes the dry way and is spared the delay line.
    const shifted = Math.abs(pitch) >= 0.05
    this.pitch.port.postMessage({ semitones: pitch })
    this.feed('pitch', shifted)
    this.fade({ pitchDry: shifted ? 0 : 1, pitchWet: shifted ? 1 : 0 })
    this.feed('robot', robot > 0)
    // Some of the plain voice remains even at full effect: robot 1 gives 0.15 dry and 1.6 wet, 0.5
    // gives 0.575 and 0.8.
    this.fade({ robotDry: 1 - 0.85 * robot, robotWet: 1.6 * robot })
    this.feed('radio', radio > 0)
    this.fade({ radioDry: 1 - radio, radioWet: 0.7 * radio })
    this.feed('echo', echo > 0)
    this.fade({ echoBack: 0.45 * echo, echoWet: 0.55 * echo })
    this.feed('cave', cave > 0)
    this.fade({ caveWet: 0.6 * cave })
  }

  stop(): void {
    this.robot.stop()
    this.output.disconnect()
    // Without this message the processor would go on asking to be kept alive.
    this.pitch.port.postMessage({ end: true })
  }

  private fade(targets: Record<string, number>): void {
    for (const [name, value] of Object.entries(targets))
      this.gains[name].gain.setTargetAtTime(value, this.context.currentTime, 0.03)
  }

  private feed(effect: Effect, on: boolean): void {
    // Keeps connecting and cutting in turn, since disconnecting a node that isn't connected
    // throws.
    if (this.fed.has(effect) === on) return
    const [from, to] = this.feeds[effect]
    if (on) {
      from.connect(to)
      this.fed.add(effect)
    } else {
      from.disconnect(to)
      this.fed.delete(effect)
    }
  }
}

/** The frequency in Hz that a tone of 440 Hz comes out with. */
export async function measurePitch(params: Partial<VoiceFxParams>): Promise<number> {
  // One second of mono, rendered without playing it.
  const context = new OfflineAudioContext(1, 48_000, 48_000)
  await loadPitchWorklet(context)
  const graph = new VoiceFxGraph(context)
  const tone = new OscillatorNode(context, { frequency: 440 })
  tone.connect(graph.input)
  graph.output.connect(context.destination)
  graph.set({ ...NO_FX, ...params })
  tone.start()
  const samples = (await context.startRendering()).getChannelData(0)
  let rises = 0
  // Starts in the second half, when the gains have settled. That is half a second, hence the
  // doubling: 220 rises mean 440 Hz.
  for (let at = 24_001; at < samples.length; at++) if (samples[at - 1] < 0 && samples[at] >= 0) rises++
  return rises * 2
}
