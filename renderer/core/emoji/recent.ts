import { recentList } from '../state/recent-list.ts'

/** The emojis picked last; also offered as quick reactions in a call. */
export const { read: recentEmojis, remember: rememberEmoji } = recentList('talvio.recentEmojis', 24)
