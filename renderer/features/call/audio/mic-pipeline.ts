/*
 * Carries a microphone track through one AudioContext into two outgoing tracks, the plain voice
 * and the voice with effects. The constructor creates the fixed nodes and starts setUp, whose
 * outcome is `ready`; setInput, update and monitor wait for it and then look at `closed`, because
 * close may come during a wait. The settings live in one object that applyNoise and applyGate read
 * when they run, so late work picks up the newest values. A timer started with the first input
 * watches the page and the audio clock and reports through onTrouble.
 */
import type { GateLevel } from '#core/call/mic-level.ts'
import { outliveDevice, playOnDevice } from '#core/sound/chosen-output.ts'
import { clamp } from '#shared/numbers.ts'
import { createDenoiser, DENOISER_DELAY_S, type Denoiser } from './denoiser.ts'
import type { GateMessage } from './gate.ts'
import gateWorklet from './gate.worklet.ts?worker&url'
import { levelDb } from './levels.ts'
import type { MicSettings } from './profile.ts'
import { activeFxParams, useVoiceFx } from './voice-fx.ts'
import { loadPitchWorklet, monoGain, VoiceFxGraph } from './voice-fx-graph.ts'

/** How far the untouched voice is held back beside the denoised one. */
const DRY_DELAY_S = 0.032
const CHECK_MS = 1000
const TRACK_TROUBLES = { ended: 'microfone encerrado', mute: 'microfone sem sinal' }

/**
 * Rounds to a tenth of a decibel: −37.46 becomes −374.6, then −375, then −37.5.
 */
const meterDb = (meter: AnalyserNode) => {
  const samples = new Float32Array(meter.fftSize)
  meter.getFloatTimeDomainData(samples)
  return Math.round(levelDb(samples) * 10) / 10
}

/**
 * The way of the voice from the microphone to the call:
 *
 *     input → denoiser → mix → gate → send → track
 *                              gate → effects → sendFx → fxTrack
 */
export class MicPipeline {
  /** Receives every report of the gate. */
  onLevel: (level: GateLevel) => void = () => {}
  onTrouble: (event: string, detail: string) => void = () => {}
  /** Rejects when the gate can't be loaded. */
  readonly ready: Promise<void>

  private settings: MicSettings
  private readonly context: AudioContext
  private readonly input: GainNode
  private readonly wet: GainNode
  private readonly dry: GainNode
  private readonly mix: GainNode
  private readonly send: GainNode
  private readonly sendFx: GainNode
  private readonly dryDelay: DelayNode
  /** Brings the denoised voice to the untouched one's time; out of step they would colour each other. */
  private readonly wetDelay: DelayNode
  private readonly rawMeter: AnalyserNode
  private readonly denoisedMeter: AnalyserNode
  private readonly output: MediaStreamAudioDestinationNode
  private readonly outputFx: MediaStreamAudioDestinationNode

  /**
   * Null until setUp has loaded the worklet. Messages sent before that are dropped by tellGate,
   * and setUp makes up for them with applyGate once the node exists.
   */
  private gate: AudioWorkletNode | null = null
  private fx: VoiceFxGraph | null = null
  private denoiser: Denoiser | null = null
  private denoiserFailed = false
  /**
   * Remembered here as well as in the gate, so that a key pressed before the gate exists counts,
   * and applyGate can repeat it with the other settings.
   */
  private held = false
  private monitorGain: GainNode | null = null
  private source: MediaStreamAudioSourceNode | null = null
  private stopListening = () => {}
  private stopEffects = () => {}

  private watch: ReturnType<typeof setInterval> | undefined
  /**
   * No audio clock reads −1, so the first check can't mistake a fresh start for a stall.
   */
  private lastClock = -1
  private lastBeat = 0
  private stuck = 0

  constructor(settings: MicSettings) {
    this.settings = { ...settings }
    const context = new AudioContext({ sampleRate: 48_000, latencyHint: 'interactive' })
    this.context = context
    outliveDevice(context)
    this.input = monoGain(context, settings.inputVolume)
    this.wet = monoGain(context)
    this.dry = monoGain(context, 0)
    this.mix = monoGain(context)
    this.send = monoGain(context)
    this.sendFx = monoGain(context)
    this.dryDelay = new DelayNode(context, { maxDelayTime: 0.1, delayTime: DRY_DELAY_S })
    // The denoiser itself takes DENOISER_DELAY_S, so this node adds just the rest, and both ways
    // arrive 32 ms late.
    this.wetDelay = new DelayNode(context, { delayTime: DRY_DELAY_S - DENOISER_DELAY_S })
    this.rawMeter = new AnalyserNode(context, { fftSize: 2048 })
    this.denoisedMeter = new AnalyserNode(context, { fftSize: 2048 })
    const mono = { channelCount: 1 }
    this.output = new MediaStreamAudioDestinationNode(context, mono)
    this.outputFx = new MediaStreamAudioDestinationNode(context, mono)
    this.input.connect(this.rawMeter)
    this.mix.connect(this.denoisedMeter)
    this.sendFx.connect(this.outputFx)

    this.ready = this.setUp().catch((error) => {
      // Closing calls off whatever still loads.
      if (!this.closed) throw error
    })
    // Whoever waits for it gets the error; the page need not hear of it as well.
    this.ready.catch(() => {})
  }

  /** The processed voice. */
  get track(): MediaStreamTrack {
    // The destination node stays the same for the pipeline's whole life, so a new microphone or
    // denoiser changes what this track carries without changing the track.
    return this.output.stream.getAudioTracks()[0]
  }

  /** The denoiser could not be loaded. */
  get aiUnavailable(): boolean {
    return this.denoiserFailed
  }

  private get closed(): boolean {
    return this.context.state === 'closed'
  }

  /** The voice with its effect; none when effects could not be built. */
  fxTrack(): MediaStreamTrack | null {
    return this.fx ? this.outputFx.stream.getAudioTracks()[0] : null
  }

  private async setUp(): Promise<void> {
    const { context } = this
    await context.audioWorklet.addModule(gateWorklet)
    if (this.closed) return
    const gate = new AudioWorkletNode(context, 'kiv-gate', { outputChannelCount: [1] })
    // The callback is looked up anew for each report, so a handler assigned after construction is
    // used too.
    gate.port.onmessage = ({ data }) => this.onLevel(data)
    this.gate = gate
    await this.setUpEffects()
    if (this.closed) return
    gate.connect(this.send).connect(this.output)
    this.wet.connect(this.mix)
    this.dry.connect(this.mix)
    this.mix.connect(gate)
    // This also makes the first connections out of `input`. The gate's settings follow it, since
    // whether the gate applies automatic gain depends on whether the denoiser could be loaded.
    await this.applyNoise()
    this.applyGate()
  }

  /**
   * A failure is reported and not thrown, so the plain voice works without effects: `fx` stays
   * null and fxTrack answers null.
   */
  private async setUpEffects(): Promise<void> {
    try {
      await loadPitchWorklet(this.context)
      if (!this.closed) this.startEffects()
    } catch (error) {
      if (!this.closed) this.onTrouble('voz_efeitos', String(error))
    }
  }

  /** Starts with fresh ones, in which nothing rings on. */
  private startEffects(): void {
    this.stopEffects()
    const fx = new VoiceFxGraph(this.context)
    this.gate!.connect(fx.input)
    fx.output.connect(this.sendFx)
    const apply = () => fx.set(activeFxParams(useVoiceFx.getState()))
    apply()
    const unsubscribe = useVoiceFx.subscribe(apply)
    // Holds on to this particular graph, so the next startEffects takes down the old one even
    // though `fx` then points to another. The subscription must go too, or the old graph would
    // still receive settings.
    this.stopEffects = () => {
      unsubscribe()
      this.gate!.disconnect(fx.input)
      fx.stop()
    }
    this.fx = fx
  }

  async setInput(track: MediaStreamTrack): Promise<void> {
    await this.ready
    if (this.closed) return
    // The old source has to go first, or both microphones would be mixed in `input` and the
    // replaced track would still report its troubles.
    this.dropInput()
    this.source = this.context.createMediaStreamSource(new MediaStream([track]))
    this.source.connect(this.input)
    this.wake()
    const report = ({ type }: Event) =>
      this.onTrouble('mic_faixa', TRACK_TROUBLES[type as keyof typeof TRACK_TROUBLES])
    for (const type of Object.keys(TRACK_TROUBLES)) track.addEventListener(type, report)
    this.stopListening = () => {
      for (const type of Object.keys(TRACK_TROUBLES)) track.removeEventListener(type, report)
    }
    // One timer serves all later inputs. The beat is set just before it starts, so the time spent
    // loading doesn't count as a frozen page.
    if (this.watch) return
    this.lastBeat = performance.now()
    this.watch = setInterval(() => this.checkHealth(), CHECK_MS)
  }

  private dropInput(): void {
    this.source?.disconnect()
    this.source = null
    this.stopListening()
  }

  async update(changes: Partial<MicSettings>): Promise<void> {
    const before = this.settings
    const settings = { ...before, ...changes }
    // Stored before the first wait, so that a second update arriving meanwhile builds on these
    // changes and doesn't undo them.
    this.settings = settings
    await this.ready
    if (this.closed) return
    // Glides with a time constant of 20 ms, which covers about 63% of the way in that time; a jump
    // would click.
    this.input.gain.setTargetAtTime(settings.inputVolume, this.context.currentTime, 0.02)
    // The gate first: while a denoiser loads, a microphone that was just put on push-to-talk must not stay open.
    this.applyGate()
    if (settings.noise === before.noise && settings.noiseStrength === before.noiseStrength) return
    await this.applyNoise()
    // Sent a second time because loading may just have failed, which switches the gate's automatic
    // gain off.
    this.applyGate()
  }

  private async applyNoise(): Promise<void> {
    // A function and not a value: the settings can change and the load can fail during the wait
    // below, so the question is asked again after it.
    const wanted = () => this.settings.noise === 'ai' && !this.denoiserFailed
    if (wanted() && !this.denoiser) await this.loadDenoiser()
    if (this.closed) return

    // From here on nothing waits: of two changes that overtake each other the newer settings win.
    this.input.disconnect()
    // The disconnect above took away every connection of `input`, the meter's included, so that
    // one is made again whichever way the voice goes next.
    this.input.connect(this.rawMeter)
    this.denoiser?.node.disconnect()
    if (this.denoiser && wanted()) {
      const strength = clamp(this.settings.noiseStrength, 0, 100) / 100
      // Lower strength lets more of the untouched voice through, up to 0.6. A strength of 70 gives
      // 0.3 × 0.6 = 0.18, and 100 gives 0.
      this.dry.gain.value = (1 - strength) * 0.6
      this.input.connect(this.denoiser.node)
      // At full strength there is no untouched voice to line up with, so the voice skips the extra
      // delay and arrives sooner.
      if (strength === 1) {
        this.denoiser.node.connect(this.wet)
      } else {
        this.denoiser.node.connect(this.wetDelay).connect(this.wet)
        this.input.connect(this.dryDelay).connect(this.dry)
      }
    } else {
      this.dry.gain.value = 0
      // Without the denoiser `wet` simply carries the voice from the input, at its full gain of 1.
      this.input.connect(this.wet)
    }
  }

  private async loadDenoiser(): Promise<void> {
    try {
      const denoiser = await createDenoiser(this.context)
      // Two changes may have asked for it at once.
      if (this.denoiser || this.closed) denoiser.close()
      else this.denoiser = denoiser
    } catch (error) {
      if (this.closed) return
      console.error('Supressão de ruído por IA indisponível:', error)
      // Nothing sets this back, so later changes to `ai` take the plain way and don't try to load
      // again.
      this.denoiserFailed = true
    }
  }

  private applyGate(): void {
    const { gate, thresholdDb, autoGainControl, noise } = this.settings
    // Only beside a working denoiser does the gate level the voice; for the other noise modes
    // micConstraints asks the device to do it.
    const agc = autoGainControl && noise === 'ai' && !this.denoiserFailed
    this.tellGate({ mode: gate, thresholdDb, agc, ptt: this.held })
  }

  private tellGate(message: GateMessage): void {
    this.gate?.port.postMessage(message)
  }

  setPtt(held: boolean): void {
    this.held = held
    this.tellGate({ ptt: held })
  }

  /** Opens or closes both outputs at once, without touching what is published. */
  setSending(on: boolean): void {
    // These gains lie behind the gate, so its level reports go on while nothing is sent.
    const now = this.context.currentTime
    for (const { gain } of [this.send, this.sendFx]) {
      gain.cancelScheduledValues(now)
      gain.setValueAtTime(on ? 1 : 0, now)
    }
  }

  meters(): Record<string, number> {
    return {
      antesDaIA: meterDb(this.rawMeter),
      depoisDaIA: meterDb(this.denoisedMeter),
      sampleRate: this.context.sampleRate,
    }
  }

  async monitor(on: boolean, options: { volume?: number; sinkId?: string | null } = {}): Promise<void> {
    await this.ready
    if (this.closed || !this.gate) return
    if (!on) {
      // Switching off twice must not rebuild the effects, which would cut off whatever they are
      // sounding.
      if (!this.monitorGain) return
      this.monitorGain.disconnect()
      this.monitorGain = null
      // An echo of what was meant for the user alone would still go out.
      if (this.fx) this.startEffects()
      return
    }
    if (!this.monitorGain) {
      this.monitorGain = monoGain(this.context)
      // Tapped ahead of `send` and `sendFx`, so the user can hear himself even while setSending
      // has both outputs closed.
      const heard = this.fx?.output ?? this.gate
      heard.connect(this.monitorGain).connect(this.context.destination)
      if (navigator.webdriver) exposeLevel(this.monitorGain)
    }
    this.monitorGain.gain.value = clamp(options.volume ?? 1, 0, 2)
    this.wake()
    await playOnDevice(this.context, options.sinkId)
  }

  private wake(): void {
    if (this.context.state !== 'running') this.context.resume().catch(() => {})
  }

  private checkHealth(): void {
    if (this.closed) return
    const { context } = this
    const now = performance.now()
    // How far the timer overshot its period: 2600 ms between two beats make 1600 ms late, which is
    // reported.
    const late = now - this.lastBeat - CHECK_MS
    this.lastBeat = now
    if (late > 1000) this.onTrouble('interface_travou', `${Math.round(late)} ms`)

    const clock = context.currentTime
    if (context.state !== 'running') {
      this.onTrouble('mic_contexto', context.state)
      this.wake()
    } else if (clock !== this.lastClock) {
      this.stuck = 0
    } else if (++this.stuck === 2) {
      this.onTrouble('mic_parado', 'relógio do áudio parado')
      context
        .suspend()
        .then(() => context.resume())
        .catch(() => {})
    }
    this.lastClock = clock
  }

  close(): void {
    clearInterval(this.watch)
    this.stopEffects()
    // Replaced by an empty function, so that a repeated close doesn't stop the same oscillator and
    // subscription again.
    this.stopEffects = () => {}
    this.monitorGain?.disconnect()
    this.monitorGain = null
    this.dropInput()
    this.denoiser?.close()
    this.denoiser = null
    // Chromium keeps worklet nodes as long as the page, and with them whoever listens.
    if (this.gate) this.gate.port.onmessage = null
    this.context.close().catch(() => {})
  }
}

/** Lets a test that drives the program hear what the user hears of himself. */
function exposeLevel(from: AudioNode): void {
  const meter = new AnalyserNode(from.context, { fftSize: 2048 })
  from.connect(meter)
  const samples = new Float32Array(meter.fftSize)
  Object.assign(window, {
    // Gives the highest absolute sample of the newest 2048, as linear amplitude and not in
    // decibels. A monitor switched on later replaces the function.
    __monitorLevel: () => {
      meter.getFloatTimeDomainData(samples)
      return samples.reduce((peak, sample) => Math.max(peak, Math.abs(sample)), 0)
    },
  })
}
