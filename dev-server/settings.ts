/*
 * Builds the starting preferences of an account, with new objects and arrays on every call, so
 * that accounts never share a list of muted servers or channels.
 */
import type { UserSettings } from '#shared/protocol/records.ts'

/** The settings of a new account. */
export function newSettings(): UserSettings {
  return {
    theme: 'dark',
    fontScale: 1,
    compactMode: false,
    notifications: {
      desktop: true,
      sounds: true,
      dms: true,
      mentions: true,
      allMessages: true,
      friendRequests: true,
    },
    privacy: { allowDmsFrom: 'everyone', allowFriendRequestsFrom: 'everyone', showActivity: true },
    mutedServerIds: [],
    mutedChannelIds: [],
    serverOrder: [],
  }
}
