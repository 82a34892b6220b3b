import { playOnChosenOutput } from '#core/sound/chosen-output.ts'
import { limitedOutput } from '#core/sound/limiter.ts'
import { usePartySettings } from '../core/settings.ts'
import { type EffectName, EFFECTS } from './effects.ts'
import { playStep, stepLength } from './sequencer.ts'
import { PARTY_TRACKS, type Track } from './tracks.ts'
import type { Cue } from './voices.ts'

const PASS_MS = 25
/** Keeps the music steady when a frame or the timer is late. */
const LOOK_AHEAD_S = 0.15
/** Longer than any effect: what was still sounding would go on at the next use. */
const REST_AFTER_MS = 4000

let graph: { ctx: AudioContext; music: GainNode; fx: GainNode } | undefined
let name: string | null = null
let track: Track | undefined
let timer: ReturnType<typeof setInterval> | undefined
let restTimer: ReturnType<typeof setTimeout> | undefined
let duck = 1

function buildGraph(): void {
  const ctx = new AudioContext()
  const compressor = ctx.createDynamicsCompressor()
  compressor.threshold.value = -14
  compressor.ratio.value = 4
  const master = ctx.createGain()
  master.connect(compressor).connect(limitedOutput(ctx))
  graph = { ctx, music: ctx.createGain(), fx: ctx.createGain() }
  graph.music.connect(master)
  graph.fx.connect(master)
  // Gliding down from full gain, the first sound would be loud also when muted.
  graph.music.gain.value = musicGain()
  graph.fx.gain.value = effectsGain()
}

/** Without a sound card the party is silent, and no more than that. */
function ensure(): typeof graph {
  try {
    if (!graph) buildGraph()
    const { ctx } = graph!
    if (ctx.state === 'suspended') ctx.resume().catch(() => {})
    void playOnChosenOutput(ctx)
    restWhenIdle()
    return graph
  } catch {
    return undefined
  }
}

/** A running context keeps the audio thread and the device awake. */
function restWhenIdle(): void {
  clearTimeout(restTimer)
  if (graph && !track) restTimer = setTimeout(() => graph?.ctx.suspend().catch(() => {}), REST_AFTER_MS)
}

function musicGain(): number {
  const { mute, mv } = usePartySettings.getState()
  return mute ? 0 : mv * 0.16 * duck * (track?.vol ?? 1)
}

function effectsGain(): number {
  const { mute, sv } = usePartySettings.getState()
  return mute ? 0 : sv * 0.5
}

function apply(): void {
  graph?.music.gain.setTargetAtTime(musicGain(), graph.ctx.currentTime, 0.08)
  graph?.fx.gain.setTargetAtTime(effectsGain(), graph.ctx.currentTime, 0.05)
}
usePartySettings.subscribe(apply)

/** Loops a track of `PARTY_TRACKS`; any other name is silence. The track that plays is not restarted. */
function play(wanted: string | null = null): void {
  if (wanted === name) return
  name = wanted
  const playing = (track = wanted === null ? undefined : PARTY_TRACKS[wanted])
  clearInterval(timer)
  if (!playing) return restWhenIdle()
  const ready = ensure()
  if (!ready) return
  apply()
  const { ctx, music } = ready
  let step = 0
  let next = ctx.currentTime + 0.12
  timer = setInterval(() => {
    for (; next < ctx.currentTime + LOOK_AHEAD_S; next += stepLength(playing))
      playStep({ ctx, bus: music, time: next }, playing, step++)
  }, PASS_MS)
}

function setDuck(level: number): void {
  duck = level
  apply()
}

/** Lowers the music for a while. */
function dip(ms = 1200, level = 0.35): void {
  setDuck(level)
  setTimeout(() => setDuck(1), ms)
}

function sfx(routine: (ctx: AudioContext, time: number, bus: AudioNode) => void): void {
  const ready = ensure()
  try {
    if (ready) routine(ready.ctx, ready.ctx.currentTime + 0.01, ready.fx)
  } catch {
    // A sound that fails must not end the frame that asked for it.
  }
}

type Effects = {
  [Name in EffectName]: (typeof EFFECTS)[Name] extends (cue: never, ...rest: infer Rest) => void
    ? (...rest: Rest) => void
    : never
}

const fxs = Object.fromEntries(
  Object.entries<(cue: Cue, option?: never) => void>(EFFECTS).map(([effectName, effect]) => [
    effectName,
    (option?: never) => sfx((ctx, time, bus) => effect({ ctx, bus, time }, option)),
  ]),
) as Effects

const stop = () => play()

function dispose(): void {
  stop()
  clearTimeout(restTimer)
  graph?.ctx.close().catch(() => {})
  graph = undefined
}

/** All the party's music and effects: `partySynth.fxs.swap()`. */
export const partySynth = { play, stop, apply, dip, sfx, fxs, dispose }
