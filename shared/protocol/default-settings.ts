import type { UserSettings } from './records.ts'

/** What a new account starts with. */
export const DEFAULT_SETTINGS: UserSettings = {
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
