import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { clipTime, fileSlug } from '#core/text/file-names.ts'

/** Under which a clip of the user's own is saved: "clipe-Sala-2027-03-07_09-05-03.mp4". */
export function callClipFileName(now = new Date()): string {
  const { channelId } = useCall.getState()
  const channel = useEntities.getState().channels[channelId ?? '']?.name ?? ''
  const slug = fileSlug(channel).replace(/^-|-$/g, '') || 'call'
  return `clipe-${slug}-${clipTime(now)}-${String(now.getSeconds()).padStart(2, '0')}.mp4`
}
