import { useSession } from '../session/store.ts'
import { playOnChosenOutput } from './chosen-output.ts'
import type { CueName } from './cues.ts'
import type { CuePlayer, PlayOptions } from './player.ts'

/** What happens in the program, and the cue that it plays. */
export const APP_CUES = {
  message: 'receive',
  mention: 'mention',
  join: 'connect',
  leave: 'disconnect',
  mute: 'toggle-off',
  unmute: 'toggle-on',
  ring: 'notification',
  stream: 'start',
  camera: 'open',
  streamIn: 'select',
  streamOut: 'deselect',
  cue1: 'start',
  cue2: 'info',
  cue3: 'success',
  cue4: 'warning',
  launch: 'wake',
  tap: 'snap',
  win: 'complete',
  nope: 'error',
  levelup: 'level-up',
} satisfies Record<string, CueName>
type AppCue = keyof typeof APP_CUES

let context: AudioContext | null = null
let synthesizer: Promise<CuePlayer> | null = null

/** Longer than any cue. A running context keeps the sound device busy a hundred times a second, silent or not. */
const REST_AFTER_MS = 30_000
let resting: ReturnType<typeof setTimeout> | undefined

const soundsOn = () => useSession.getState().settings.notifications.sounds

function openContext(): AudioContext {
  context ??= new AudioContext()
  if (context.state === 'suspended') context.resume().catch(() => {})
  clearTimeout(resting)
  resting = setTimeout(() => context?.suspend().catch(() => {}), REST_AFTER_MS)
  return context
}

/** The synthesizer loads with the first cue, or before it through `preloadCues`. */
async function openPlayer(): Promise<CuePlayer> {
  // The first context waits for the browser's audio service and holds up the page for several frames;
  // listing the devices starts the service without that.
  if (!context) await navigator.mediaDevices?.enumerateDevices().catch(() => {})
  const opened = openContext()
  const { createCuePlayer } = await import('./player.ts')
  const player = createCuePlayer({ pack: 'cinematic', context: opened })
  player.preload([...new Set(Object.values(APP_CUES))]).catch(() => {})
  return player
}

function getPlayer(): Promise<CuePlayer> {
  synthesizer ??= openPlayer().catch((error) => {
    synthesizer = null
    throw error
  })
  return synthesizer
}

async function play(cue: CueName, options: PlayOptions): Promise<void> {
  const player = await getPlayer()
  await playOnChosenOutput(openContext())
  player.play(cue, { cooldownMs: 0, ...options })
}

/** Sounds when the user's sounds are on, or when forced; a cue that can't be played is left out. */
export function playCue(event: AppCue, volume = 0.15, force = false): void {
  if (!force && !soundsOn()) return
  play(APP_CUES[event], { volume: Math.min(1, volume * 1.4), retrigger: 'overlap' }).catch(() => {})
}

/** A letter has come. Two at once are heard as one. */
export function playMailSound(volume?: number, force = false): void {
  const { sounds, mailSound = true, mailVolume = 0.05 } = useSession.getState().settings.notifications
  if (force || (sounds && mailSound)) play('reward', { volume: volume ?? mailVolume }).catch(() => {})
}

/**
 * For features that make their own sounds: on the chosen output, and null when the user's sounds are off. To be asked for
 * anew for each sound, since it rests after a while.
 */
export function cueAudioContext(): AudioContext | null {
  if (!soundsOn()) return null
  try {
    const opened = openContext()
    void playOnChosenOutput(opened)
    return opened
  } catch {
    return null
  }
}

/** Gets the program's cues ready ahead of time, so that the first of each sounds without delay. */
export function preloadCues(): void {
  if (soundsOn()) getPlayer().catch(() => {})
}
