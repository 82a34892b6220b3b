import { playOnChosenOutput } from '#core/sound/chosen-output.ts'
import { createStore } from '#core/state/store.ts'
import { clamp } from '#shared/numbers.ts'
import { holdAttachment } from '../attachments/blob-cache.ts'

export const PLAYBACK_SPEEDS = [1, 1.5, 2]

interface Playback {
  phase: 'idle' | 'loading' | 'playing' | 'paused'
  /** In milliseconds. */
  position: number
  speed: number
  unavailable: boolean
}

type VoicePlayer = ReturnType<typeof createVoicePlayer>

/** The one that was started last; no two speak at once. */
let current: VoicePlayer | null = null

const once = (audio: HTMLAudioElement, event: string) =>
  new Promise((resolve) => {
    audio.addEventListener(event, resolve, { once: true })
    audio.addEventListener('error', resolve, { once: true })
  })

/** Recorded files don't tell their length; the player finds it when it looks for the end. */
async function findLength(audio: HTMLAudioElement): Promise<void> {
  await once(audio, 'loadedmetadata')
  if (audio.duration !== Infinity) return
  audio.currentTime = 1e9
  await once(audio, 'timeupdate')
  audio.currentTime = 0
}

/** Plays one voice message. Its file is fetched when it is first needed and kept until `close`. */
export function createVoicePlayer(attachmentId: string, ms: number) {
  const usePlayback = createStore<Playback>(() => ({
    phase: 'idle',
    position: 0,
    speed: 1,
    unavailable: false,
  }))
  const { getState, setState } = usePlayback
  let opened: { audio: Promise<HTMLAudioElement>; release: () => void } | null = null

  async function load(url: Promise<string>): Promise<HTMLAudioElement> {
    const audio = new Audio(await url)
    await findLength(audio)
    audio.playbackRate = getState().speed
    audio.ontimeupdate = () => setState({ position: audio.currentTime * 1000 })
    audio.onended = () => setState({ phase: 'idle', position: 0 })
    audio.onpause = () => getState().phase === 'playing' && !audio.ended && setState({ phase: 'paused' })
    audio.onplay = () => setState({ phase: 'playing' })
    // Its output device is gone. It would never play again, also on another one.
    audio.onerror = close
    return audio
  }

  /** Null when it can't be had, or when the player was closed meanwhile. */
  async function open(): Promise<HTMLAudioElement | null> {
    if (!opened) {
      const { url, release } = holdAttachment(attachmentId, false)
      opened = { audio: load(url), release }
      setState({ phase: 'loading' })
    }
    const mine = opened
    try {
      const audio = await mine.audio
      if (opened !== mine) return null
      if (getState().phase === 'loading') setState({ phase: 'idle' })
      return audio
    } catch {
      if (opened === mine) fail()
      return null
    }
  }

  function fail(): void {
    close()
    setState({ unavailable: true })
  }

  function close(): void {
    if (current === player) current = null
    void opened?.audio.then((audio) => audio.pause()).catch(() => {})
    opened?.release()
    opened = null
    setState({ phase: 'idle', position: 0 })
  }

  const player = {
    usePlayback,
    close,

    async toggle(): Promise<void> {
      if (getState().phase === 'playing') return player.pause()
      if (current !== player) void current?.pause()
      current = player
      const audio = await open()
      if (audio) await playOnChosenOutput(audio)
      // Another message was started while this one loaded.
      if (!audio || current !== player) return
      await audio.play().catch((error: unknown) => {
        if (!(error instanceof DOMException && error.name === 'AbortError')) fail()
      })
    },

    async pause(): Promise<void> {
      if (getState().phase === 'playing') (await opened?.audio)?.pause()
    },

    async seek(fraction: number): Promise<void> {
      const audio = await open()
      if (!audio) return
      const length = Number.isFinite(audio.duration) && audio.duration > 0 ? audio.duration : ms / 1000
      audio.currentTime = clamp(fraction * length, 0, length)
      setState({ position: audio.currentTime * 1000 })
    },

    async changeSpeed(): Promise<void> {
      const at = PLAYBACK_SPEEDS.indexOf(getState().speed)
      const speed = PLAYBACK_SPEEDS[(at + 1) % PLAYBACK_SPEEDS.length]!
      setState({ speed })
      const audio = await opened?.audio.catch(() => null)
      if (audio) audio.playbackRate = getState().speed
    },
  }
  return player
}
