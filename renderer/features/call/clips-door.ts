import { useBackground } from './background.ts'

type Clips = typeof import('./clips/index.ts')

let recorder: Clips | null = null

/** The clip recorder has its own chunk: it also runs outside of calls. */
export async function loadClips(): Promise<Clips> {
  const loaded = await import('./clips/index.ts')
  if (!recorder) {
    recorder = loaded
    const tell = ({ paused }: { paused: boolean }) => loaded.setClipsHidden(paused)
    tell(useBackground.getState())
    useBackground.subscribe(tell)
  }
  return loaded
}

export const isRecording = (): boolean => recorder?.recording() ?? false
export const clipBufferedSeconds = (): number => recorder?.clipBufferedSeconds() ?? 0
