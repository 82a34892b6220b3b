// Placeholder until the clip recorder is here: nothing records.
import type { Clips } from '../interfaces.ts'

export const recording: Clips['recording'] = () => false
export const setClipRoom: Clips['setClipRoom'] = () => {}
