import * as z from 'zod'
import { idSchema, ids, integer, line, password, permissions, plain, text } from '../fields.ts'
import { LIMITS } from '../limits.ts'

export const createServerSchema = z.object({
  name: line(LIMITS.SERVER_NAME_MAX, LIMITS.SERVER_NAME_MIN),
  description: text(LIMITS.SERVER_DESCRIPTION_MAX).nullish(),
})

export const updateServerSchema = createServerSchema.partial()

export const transferServerSchema = z.object({ userId: idSchema, password })

/** Confirmed by the server's name or by the password. */
export const deleteServerSchema = z.union([z.object({ name: plain(1, 200) }), z.object({ password })])

export const createChannelSchema = z.object({
  type: z.enum(['text', 'voice', 'category']),
  name: line(LIMITS.CHANNEL_NAME_MAX, 1),
  topic: text(LIMITS.CHANNEL_TOPIC_MAX).nullish(),
  parentId: idSchema.nullish(),
  userLimit: integer(0, LIMITS.VOICE_USER_LIMIT_MAX).nullish(),
  privateRoleIds: ids(50).optional(),
})
export type CreateChannelRequest = z.input<typeof createChannelSchema>

export const updateChannelSchema = createChannelSchema.omit({ type: true, privateRoleIds: true }).partial()
export type UpdateChannelRequest = z.input<typeof updateChannelSchema>

export const overwriteSchema = z.object({ allow: permissions, deny: permissions })

export const channelPositionsSchema = z
  .array(z.object({ id: idSchema, position: integer(0, 10_000), parentId: idSchema.nullish() }))
  .min(1)
  .max(500)

export const roleSchema = z
  .object({
    name: line(LIMITS.ROLE_NAME_MAX, 1),
    color: integer(0, 0xffffff).nullable(),
    permissions,
    hoist: z.boolean(),
    mentionable: z.boolean(),
  })
  .partial()
export type RoleRequest = z.input<typeof roleSchema>

export const updateMemberSchema = z.object({
  nickname: line(LIMITS.NICKNAME_MAX).nullish(),
  roleIds: ids(LIMITS.ROLES_PER_SERVER).optional(),
})
export type UpdateMemberRequest = z.input<typeof updateMemberSchema>

export const banSchema = z.object({
  reason: line(512).nullish(),
  /** At most seven days. */
  deleteMessageSeconds: integer(0, 604_800).optional(),
})

export const createInviteSchema = z.object({
  channelId: idSchema.nullish(),
  /** At most thirty days. */
  maxAgeSeconds: integer(0, 2_592_000).nullish(),
  maxUses: integer(0, 1000).nullish(),
})
