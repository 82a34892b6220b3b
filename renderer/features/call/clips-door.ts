type Clips = typeof import('./clips/index.ts')

let recorder: Clips | null = null

/** The clip recorder has its own chunk: it also runs outside of calls. */
export const loadClips = async (): Promise<Clips> => (recorder ??= await import('./clips/index.ts'))

export const isRecording = (): boolean => recorder?.recording() ?? false
export const clipBufferedSeconds = (): number => recorder?.clipBufferedSeconds() ?? 0
