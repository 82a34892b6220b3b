// Placeholder until the clip recorder is here: nothing records.
import type { Clips } from '../interfaces.ts'

const missing = async (): Promise<never> => {
  throw new Error('O gravador de clipes não está ativo')
}
export const startClips: Clips['startClips'] = async () => {}
export const setClipRoom: Clips['setClipRoom'] = () => {}
export const setClipsHidden: Clips['setClipsHidden'] = () => {}
export const recording: Clips['recording'] = () => false
export const setClipsEnabled: Clips['setClipsEnabled'] = () => {}
export const clipBufferedSeconds: Clips['clipBufferedSeconds'] = () => 0
export const makeClip: Clips['makeClip'] = missing
export const mixIntoClip: Clips['mixIntoClip'] = () => {}
export const shareClip: Clips['shareClip'] = missing
