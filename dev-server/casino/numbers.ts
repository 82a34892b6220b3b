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

export const AVIATOR = {
  /** Of all stakes, in percent, whatever multiplier one aims for. */
  returns: 97,
  highest: 100,
  crashedMs: 3000,
  /** Past flights that are shown. */
  history: 12,
}

export const BLACKJACK = {
  seats: 5,
  decks: 6,
  bettingMs: 10_000,
  /** Once all who sit there have bet. */
  allBetMs: 1000,
  dealingMs: 1500,
  decisionMs: 20_000,
  drawMs: 800,
  settledMs: 4000,
  /** Who doesn't bet for so long loses the seat. */
  idleMs: 2 * 60_000,
}

/** The roulette and the races. */
export const ROUNDS = {
  countdownMs: 10_000,
  /** Once all who play are ready. */
  allReadyMs: 3000,
  spinMs: 12_000,
  /** By then the last horse is in. */
  raceMs: 19_000,
  resultMs: 6000,
  /** Past numbers that are shown. */
  history: 12,
  /** House players bet within so long. */
  crewMs: 12_000,
}

/** Shared out among the horses anew for each race. */
export const HORSE_CHANCES = [0.3, 0.24, 0.18, 0.13, 0.09, 0.06]
/** What all bets on horses return in the long run. */
export const HORSE_RETURNS = 0.92

export const SPORTS = {
  /** How often a match begins, and how long it lasts. */
  times: {
    futebol: { everyMs: 90_000, lastsMs: 180_000 },
    basquete: { everyMs: 300_000, lastsMs: 120_000 },
    f1: { everyMs: 600_000, lastsMs: 60_000 },
  },
  /** Of each sport, these are open for bets. */
  next: 3,
  /** The hours at which tomorrow's matches on the board begin, in São Paulo. */
  tomorrow: { futebol: [16, 19, 21], basquete: [20], f1: [15] },
  /** A match stays on the board for so long after its end. */
  shownAfterMs: 10 * 60_000,
  /** What the house keeps of the losers' chips, in percent. */
  cut: 10,
  /** One football match in so many is called off. */
  calledOff: 10,
  /** A match pays and sends news no more often than this. */
  newsMs: 2000,
  /** What house players put on an option. */
  crewStakes: [5, 10, 15, 25, 40],
  /** The latest bets on a match that are listed. */
  activity: 12,
}

export const AUCTION = {
  /** The averages are of the sales since then. */
  averageMs: 30 * 24 * 60 * 60_000,
  /** What the auctioneer advises, of the price that nobody pays. */
  tipFactor: 0.8,
  /** Rafa buys what is cheap enough after so long. */
  regularMs: 20_000,
}
