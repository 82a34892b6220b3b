import * as z from 'zod'
import { emoji, queryInteger, trimmed } from '../fields.ts'
import { SOUNDBOARD_LIMITS } from '../limits.ts'

/** Query of `POST /servers/{serverId}/sounds`; the audio file is the part `file` of a form. */
export const addSoundSchema = z.object({
  name: trimmed(1, SOUNDBOARD_LIMITS.NAME_MAX, 'Dê um nome ao efeito'),
  emoji,
  volume: queryInteger(0, 100),
})
