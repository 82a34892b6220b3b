import { permissionAllows } from '#core/entities/permissions.ts'
import { isGifLink } from '#shared/links.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Message } from '#shared/protocol/records.ts'

/** What the user may do with a message. */
export interface MessageRights {
  mine: boolean
  canReact: boolean
  canSend: boolean
  canPin: boolean
  canEdit: boolean
  canDelete: boolean
}

export function messageRights(message: Message, perms: bigint, me: string | undefined): MessageRights {
  const { author, serverId, type, content, poll, sticker, roll, music } = message
  const mine = author.id === me
  const canSend = permissionAllows(perms, PERMISSIONS.SEND_MESSAGES)
  return {
    mine,
    canSend,
    canReact: serverId === undefined || permissionAllows(perms, PERMISSIONS.ADD_REACTIONS),
    canPin: canSend && type === 'default',
    // Only a message that is shown as its text has a place for the editor.
    canEdit: mine && !poll && !sticker && !roll && !music && !isGifLink(content),
    canDelete: mine || (serverId !== undefined && permissionAllows(perms, PERMISSIONS.MANAGE_MESSAGES)),
  }
}
