/*
 * Checks the bodies of account requests: signing up and in, profile and settings changes, friend
 * requests, direct messages and admin claims. Each schema stands alone and works on the shape of
 * the data only, so whether a password matches or a user exists is left to the code that receives
 * the parsed result. Keys that a schema doesn't list are dropped in parsing.
 */
import * as z from 'zod'
import { GAMES_SITE_GAMES } from '#shared/games-site.ts'
import { idSchema, ids, line, newPassword, password, plain, text, trimmed, username } from '../fields.ts'
import { LIMITS } from '../limits.ts'

/**
 * Used as a shorthand property in sign-up and login, so this constant's name is also the key in
 * the request: renaming it changes the protocol.
 */
const deviceName = line(64).optional()

export const registerSchema = z.object({
  username,
  password: newPassword,
  displayName: line(LIMITS.DISPLAY_NAME_MAX).optional(),
  deviceName,
})

export const loginSchema = z.object({
  login: trimmed(1, 64, 'Informe o usuário'),
  password: plain(1, LIMITS.PASSWORD_MAX, 'Informe a senha'),
  deviceName,
})

/**
 * Leaving out `revokeOtherSessions` parses to true, so a client that wants to keep the other
 * sessions must send false.
 */
export const changePasswordSchema = z.object({
  currentPassword: password,
  newPassword,
  revokeOtherSessions: z.boolean().default(true),
})

/**
 * An absent key and a null stay distinct after parsing, except for `status`, which refuses null. A
 * `customStatus` object needs both its keys, though either may be null.
 */
export const updateProfileSchema = z.object({
  displayName: line(LIMITS.DISPLAY_NAME_MAX).nullish(),
  bio: text(LIMITS.BIO_MAX).nullish(),
  customStatus: z
    .object({ text: line(LIMITS.CUSTOM_STATUS_MAX).nullable(), emoji: plain(0, 32).nullable() })
    .nullish(),
  status: z.enum(['online', 'idle', 'dnd', 'invisible']).optional(),
})

export const changeUsernameSchema = z.object({ username, password })

/**
 * The word is compared exactly: `excluir` or a trailing space is refused.
 */
export const deleteAccountSchema = z.object({
  password,
  confirm: z.string().refine((word) => word === 'EXCLUIR', 'Digite EXCLUIR para confirmar'),
})

/** The whole record each time. */
export const userSettingsSchema = z.object({
  theme: z.enum(['dark', 'light', 'system']),
  fontScale: z.number().min(0.8).max(1.4),
  compactMode: z.boolean(),
  notifications: z.object({
    desktop: z.boolean(),
    sounds: z.boolean(),
    dms: z.boolean(),
    mentions: z.boolean(),
    friendRequests: z.boolean(),
    allMessages: z.boolean().optional(),
    everyone: z.boolean().optional(),
    mailSound: z.boolean().optional(),
    mailVolume: z.number().min(0).max(1).optional(),
  }),
  privacy: z.object({
    allowDmsFrom: z.enum(['everyone', 'friends', 'server_members']),
    allowFriendRequestsFrom: z.enum(['everyone', 'server_members', 'nobody']),
    showActivity: z.boolean(),
  }),
  mutedServerIds: ids(500),
  mutedChannelIds: ids(2000),
  everyoneMutedServerIds: ids(500).optional(),
  serverOrder: ids(500),
})

/** The game of the games site that the user plays, null for none. */
export const activitySchema = z.object({
  activity: z
    .object({
      type: z.literal('vortil'),
      game: z.enum(GAMES_SITE_GAMES.map((game) => game.id)),
      channelId: idSchema.nullable(),
    })
    .nullable(),
})

/** A user name or a user's id. */
export const friendRequestSchema = z.object({ target: trimmed(1, 64) })

export const openDmSchema = z.object({ userId: idSchema })

export const claimAdminSchema = z.object({ setupToken: plain(20, 200) })
