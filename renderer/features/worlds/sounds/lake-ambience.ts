import { cueAudioContext } from '#core/sound/play-cue.ts'
import { readStoredWord, writeStoredWord } from '#core/state/stored.ts'
import { drawCall, playCall } from './lake-calls.ts'
import { lakeMaster } from './lake-voices.ts'
import { softNoise } from './soft-noise.ts'

const LEVEL = 0.5
const RISE_S = 2.5
const FALL_S = 0.8
/** An exponential ramp can't reach zero. */
const SILENT = 0.0001

const FIRST_CALL_MS = 1200
const NEXT_CALL_MS = { least: 1400, more: 3200 }

const SWITCH_KEY = 'kiv.fish.ambient'

export const lakeAmbienceOn = (): boolean => readStoredWord(SWITCH_KEY) !== 'off'
export const setLakeAmbienceOn = (on: boolean): void => writeStoredWord(SWITCH_KEY, on ? 'on' : 'off')

/** Water that swells and ebbs. Gives the function that ends it. */
export function playBed(context: BaseAudioContext, output: AudioNode): (at: number) => void {
  const water = new AudioBufferSourceNode(context, { buffer: softNoise(context), loop: true })
  const depth = new BiquadFilterNode(context, { type: 'lowpass', frequency: 520 })
  const level = new GainNode(context, { gain: 0.05 })
  const swell = new OscillatorNode(context, { frequency: 0.18 })
  swell.connect(new GainNode(context, { gain: 0.03 })).connect(level.gain)
  water.connect(depth).connect(level).connect(output)
  water.start()
  swell.start()
  return (at) => {
    water.stop(at)
    swell.stop(at)
  }
}

let isNight = false
let stopRunning: (() => void) | null = null

function start(context: AudioContext): () => void {
  const output = new GainNode(context, { gain: SILENT })
  output.gain
    .setValueAtTime(SILENT, context.currentTime)
    .exponentialRampToValueAtTime(LEVEL, context.currentTime + RISE_S)
  output.connect(lakeMaster(context))
  const endBed = playBed(context, output)

  function callOut(): void {
    // Asked for each time: it rests when nobody does, and there is none once the user's sounds are off.
    const open = cueAudioContext()
    if (!open) return stopLakeAmbience()
    timer = setTimeout(callOut, NEXT_CALL_MS.least + NEXT_CALL_MS.more * Math.random())
    const call = drawCall(Math.random(), isNight)
    try {
      if (call) playCall(call, open, output)
    } catch {
      // The next one may do better.
    }
  }
  let timer = setTimeout(callOut, FIRST_CALL_MS)

  return () => {
    clearTimeout(timer)
    const now = context.currentTime
    output.gain
      .cancelScheduledValues(now)
      .setValueAtTime(Math.max(SILENT, output.gain.value), now)
      .exponentialRampToValueAtTime(SILENT, now + FALL_S)
    endBed(now + FALL_S + 0.1)
  }
}

/** Water, birds by day, crickets and frogs by night. While it runs, only the calls to come change. */
export function lakeAmbience(night: boolean): void {
  isNight = night
  if (stopRunning || !lakeAmbienceOn()) return
  try {
    const context = cueAudioContext()
    if (context) stopRunning = start(context)
  } catch {
    // The lake is silent then.
  }
}

export function stopLakeAmbience(): void {
  stopRunning?.()
  stopRunning = null
}
