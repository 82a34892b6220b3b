import { readStored, writeStored } from '#core/state/stored.ts'

const KEY = 'kiv.clips'
const isOff = (value: unknown): value is 0 => value === 0

/** The user's choice; whoever never chose has clips. */
export const clipsEnabled = (): boolean => readStored(KEY, isOff) === undefined
export const saveClipsEnabled = (on: boolean): void => writeStored(KEY, on ? 1 : 0)

/** The page can encode pictures and sound. */
export const clipsSupported = (): boolean =>
  ['VideoEncoder', 'AudioEncoder', 'MediaStreamTrackProcessor'].every((name) => name in globalThis)
