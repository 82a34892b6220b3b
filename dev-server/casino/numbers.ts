/** How fast and how large things are in the casino of this server. */

/** Events of a table reach people for so long after they last fetched it. */
export const WATCH_MS = 45_000
export const TICK_MS = 100

export const FEED_MAX = 60
/** After the last bet, the member list still names the game for so long. */
export const GAMBLING_MS = 5 * 60_000

/** What the bank risks at one table in one round. */
export const TABLE_CAP = { share: 0.2, least: 1000 }

/** House players get new chips when they run out. */
export const HOUSE_CHIPS = 500
