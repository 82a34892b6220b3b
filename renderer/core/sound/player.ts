/*
 * Plays rendered cues through Web Audio, with limits on repeats and on voices at once. A play
 * becomes a playback, gets its samples from a cache that renders on a miss, and sounds through a
 * voice connected to one master gain. The source's `ended` event closes the playback and settles
 * its handle. Stopping therefore fades the voice and waits for that event, while a playback
 * without a voice is finished directly.
 */
import { clamp } from '#shared/numbers.ts'
import { CUE_NAMES, findCue, type Cue, type CueName } from './cues.ts'
import { findPack, type PackName } from './packs.ts'
import { readPreferences, savePreferences, unit, type PreferencesPlace } from './preferences.ts'
import { renderApart } from './render-apart.ts'

/** The shortest time between two starts of the same cue, in milliseconds. */
export const CUE_COOLDOWNS: Partial<Record<CueName, number>> = {
  hover: 60,
  focus: 80,
  'progress-step': 80,
  'volume-change': 60,
}
// Seconds: a sound that is cut off fades first, or it would click.
const FADE = 0.015
/**
 * The source stops 3 ms after the fade reaches zero, so the cut falls into silence.
 */
const FADED = 0.018

export interface CuePlayerOptions {
  /** Remembers pack, volume and on/off; without it nothing is read or stored. */
  preferences?: PreferencesPlace
  pack?: PackName
  volume?: number
  enabled?: boolean
  maxVoices?: number
  /** Else the player makes its own when it first needs one. */
  context?: AudioContext
  /**
   * For plays that bring no cooldown of their own; it goes before the table above.
   */
  cooldownMs?: number
  render?: typeof renderApart
}

export interface PlayOptions {
  volume?: number
  loop?: boolean
  /** What happens when the cue still sounds; a loop ignores the new play, other cues start again. */
  retrigger?: 'ignore' | 'restart' | 'overlap'
  cooldownMs?: number
  playbackRate?: number
}

interface CueHandle {
  stop: () => void
  /** Settles when the sound is over. */
  ended: Promise<void>
}

/**
 * One accepted play, from the call until its sound is over. A loop keeps its playback and handle
 * through a change of pack, while its voice is replaced.
 */
interface Playback {
  cue: Cue
  options: PlayOptions
  loop: boolean
  handle: CueHandle
  stopped: boolean
  settle: () => void
  voice: Voice | null
  /** The sound asked for last; one that is ready too late is dropped. */
  wanted: Sound | null
}
/**
 * A source node can be started just once, so each start builds a new voice.
 */
interface Voice {
  source: AudioBufferSourceNode
  gain: GainNode
  playback: Playback
}
interface Sound {
  buffer: AudioBuffer | null
  ready: Promise<AudioBuffer>
}

export type CuePlayer = ReturnType<typeof createCuePlayer>

export function createCuePlayer(options: CuePlayerOptions = {}) {
  const { preferences, render = renderApart } = options
  const stored = preferences ? readPreferences(preferences) : {}
  // Options given by the caller win over stored preferences, and those over the defaults.
  let pack = findPack(options.pack ?? stored.pack ?? 'minimal').name
  let volume = unit(options.volume ?? stored.volume, 1)
  let enabled = options.enabled ?? stored.enabled ?? true
  // Rounded and kept within 1 to 32: 2.6 gives 3, 0 gives 1, and a missing or infinite number
  // gives 8.
  const maxVoices = Number.isFinite(options.maxVoices) ? clamp(Math.round(options.maxVoices!), 1, 32) : 8

  let context = options.context ?? null
  let master: GainNode | null = null
  let destroyed = false
  const sounds = new Map<string, Sound>()
  /** Oldest first; those that fade out are no longer among them. */
  const voices = new Set<Voice>()
  /** What a repeated play of each cue meets. */
  const current = new Map<CueName, Playback>()
  // Plays that aren't finished, including overlapping and fading ones that `current` doesn't hold.
  const live = new Set<Playback>()
  const startedAt = new Map<CueName, number>()

  function getContext(): AudioContext | null {
    if (context || destroyed) return context
    try {
      return (context = new AudioContext({ latencyHint: 'interactive' }))
    } catch {
      return null
    }
  }

  function getSound(at: AudioContext, cue: CueName): Sound {
    const { sampleRate } = at
    const key = `${pack}:${cue}:${sampleRate}`
    const held = sounds.get(key)
    if (held) return held
    const sound: Sound = {
      buffer: null,
      ready: render(pack, cue, sampleRate).then(({ left, right }) => {
        const buffer = at.createBuffer(2, left.length, sampleRate)
        buffer.copyToChannel(left, 0)
        buffer.copyToChannel(right, 1)
        return (sound.buffer = buffer)
      }),
    }
    // Stored before the rendering is done, so that plays in the meantime share one job. A failed
    // one is removed again, or the cue would stay silent for good.
    sounds.set(key, sound)
    sound.ready.catch(() => sounds.delete(key))
    return sound
  }

  /** Sounds at once when the cue was rendered before, else as soon as it is; false when nothing can sound. */
  function start(playback: Playback): boolean {
    const at = getContext()
    if (!at) return false
    try {
      if (at.state === 'suspended') at.resume().catch(() => {})
      const sound = getSound(at, playback.cue.name)
      // If the pack changes twice while a loop waits, the first pack's samples no longer match
      // `wanted` when they arrive and are dropped.
      playback.wanted = sound
      if (sound.buffer) addVoice(at, playback, sound.buffer)
      else
        void sound.ready
          .then((buffer) => {
            if (playback.wanted === sound && !playback.stopped) addVoice(at, playback, buffer)
          })
          .catch(() => {
            if (playback.wanted === sound) stop(playback)
          })
      return true
    } catch {
      return false
    }
  }

  function addVoice(at: AudioContext, playback: Playback, buffer: AudioBuffer): void {
    // Done before counting, so that a loop changing packs doesn't take up two places.
    if (playback.voice) fade(playback.voice)
    const sounding = [...voices]
    const full = sounding.length >= maxVoices
    // With a loop and two short cues in three places, the older short cue goes. If there are just
    // loops, the oldest loop goes.
    if (full) stop((sounding.find((voice) => !voice.playback.loop) ?? sounding[0]!).playback)

    if (!master) {
      master = at.createGain()
      master.gain.value = volume
      master.connect(at.destination)
    }
    const source = at.createBufferSource()
    const gain = at.createGain()
    const voice = { source, gain, playback }
    const { playbackRate = 1 } = playback.options
    source.buffer = buffer
    source.loop = playback.loop
    source.playbackRate.value = Number.isFinite(playbackRate) ? clamp(playbackRate, 0.25, 4) : 1
    gain.gain.value = unit(playback.options.volume, playback.cue.defaultVolume)
    source.connect(gain).connect(master)
    source.addEventListener('ended', () => {
      voices.delete(voice)
      source.disconnect()
      gain.disconnect()
      // After a change of pack the old voice ends while the playback goes on with the new one.
      if (playback.voice === voice) finish(playback)
    })
    // A voice that displaces another waits until that one has faded; 0 means at once.
    source.start(full ? at.currentTime + FADED : 0)
    voices.add(voice)
    playback.voice = voice
  }

  function ramp({ gain }: GainNode, to: number, seconds: number): void {
    const now = context?.currentTime ?? 0
    gain.cancelScheduledValues(now)
    // Pins the present value as the ramp's starting point; a linear ramp runs from the event
    // before it, and those ahead were just cancelled.
    gain.setValueAtTime(gain.value, now)
    gain.linearRampToValueAtTime(to, now + seconds)
  }

  function fade(voice: Voice): void {
    // A voice already fading or ended is no longer in the set, so it isn't faded twice.
    if (!voices.delete(voice)) return
    try {
      ramp(voice.gain, 0, FADE)
      voice.source.stop((context?.currentTime ?? 0) + FADED)
    } catch {
      // It has ended by itself.
    }
  }

  function stop(playback: Playback): void {
    if (playback.stopped) return
    playback.stopped = true
    // Cleared at once, though the fade still runs, so that a new play doesn't get the handle of a
    // dying sound.
    if (current.get(playback.cue.name) === playback) current.delete(playback.cue.name)
    if (playback.voice) fade(playback.voice)
    else finish(playback)
  }

  function finish(playback: Playback): void {
    live.delete(playback)
    // A newer play may have taken this place while the old one faded, hence the comparison.
    if (current.get(playback.cue.name) === playback) current.delete(playback.cue.name)
    playback.settle()
  }

  // The play's own cooldown comes first, then the player's, then the table's; numbers are kept
  // within 0 to 10,000 ms.
  function cooldownOf(cue: CueName, asked = options.cooldownMs): number {
    return Number.isFinite(asked) ? clamp(asked!, 0, 10_000) : (CUE_COOLDOWNS[cue] ?? 0)
  }

  /** Null when nothing will sound. */
  function play(name: CueName, playOptions: PlayOptions = {}): CueHandle | null {
    if (!enabled) return null
    const cue = findCue(name)
    const { loop = cue.loop, retrigger = loop ? 'ignore' : 'restart' } = playOptions
    const held = current.get(name)
    // The cooldown is tested before `retrigger`, so it holds back overlapping plays as well.
    const now = performance.now()
    if (now - (startedAt.get(name) ?? -Infinity) < cooldownOf(name, playOptions.cooldownMs))
      return held?.handle ?? null
    if (held && retrigger === 'ignore') return held.handle
    if (held && retrigger === 'restart') stop(held)

    let settle = () => {}
    const ended = new Promise<void>((resolve) => (settle = resolve))
    const playback: Playback = {
      cue,
      options: playOptions,
      loop,
      handle: { stop: () => stop(playback), ended },
      stopped: false,
      settle,
      voice: null,
      wanted: null,
    }
    live.add(playback)
    // An overlapping play isn't entered, so a later restart leaves it alone.
    if (retrigger !== 'overlap') current.set(name, playback)
    if (!start(playback)) {
      finish(playback)
      return null
    }
    // Set after a successful start, so a play that failed opens no cooldown.
    startedAt.set(name, now)
    return playback.handle
  }

  /** Renders cues ahead of their first play. */
  async function preload(names: readonly CueName[] = CUE_NAMES, signal?: AbortSignal): Promise<void> {
    const at = getContext()
    for (const name of names) {
      if (!at || destroyed || signal?.aborted) return
      // Gives the page a turn before each cue. The conditions are checked again afterwards, since
      // the player may have been destroyed meanwhile.
      await new Promise((resolve) => setTimeout(resolve))
      if (destroyed || signal?.aborted) return
      // A failed rendering rejects the whole preload and leaves the remaining cues unrendered.
      await getSound(at, findCue(name).name).ready
    }
  }

  // Browsers may hold a context suspended until the user acts, so this belongs in a click or key
  // handler.
  async function unlock(): Promise<boolean> {
    const at = getContext()
    try {
      if (at?.state === 'suspended') await at.resume()
      return at !== null
    } catch {
      return false
    }
  }

  function stopAll(): void {
    for (const playback of [...live]) stop(playback)
  }

  function save(): void {
    if (preferences) savePreferences(preferences, { pack, volume, enabled })
  }

  return {
    play,
    preload,
    unlock,
    stopAll,
    getPack: () => pack,
    /** A loop that sounds goes on in the new pack; other cues end as they began. */
    setPack(name: PackName): void {
      if (name === pack) return
      pack = findPack(name).name
      save()
      for (const playback of [...live])
        if (playback.loop && !playback.stopped && !start(playback)) stop(playback)
    },
    getVolume: () => volume,
    setVolume(value: number): void {
      // A value that is no finite number keeps the present volume. Before the first voice there is
      // no master gain; it takes the volume when it is made.
      volume = unit(value, volume)
      save()
      if (master) ramp(master, volume, 0.02)
    },
    isEnabled: () => enabled,
    setEnabled(on: boolean): void {
      enabled = on
      save()
      if (!on) stopAll()
    },
    destroy(): void {
      stopAll()
      // Settles the handles of fading sounds now, without waiting for their `ended` events.
      for (const playback of [...live]) finish(playback)
      destroyed = true
      sounds.clear()
      master?.disconnect()
      master = null
      // A context handed in belongs to the caller and stays open.
      if (!options.context) context?.close().catch(() => {})
      context = null
    },
  }
}
