export const CALL_BET_LIMITS = {
  TITLE_MIN: 3,
  TITLE_MAX: 100,
  OPTION_MAX: 40,
  OPTIONS_MIN: 2,
  OPTIONS_MAX: 5,
  /** In coins. */
  STAKE_MIN: 1,
  STAKE_MAX: 10_000,
  ACTIVE_PER_CALL: 5,
  /** The minutes for which a bet may take picks. */
  WINDOWS: [1, 5, 10, 15, 30],
  /** Share of the bettors whose votes must agree. */
  AGREE: 0.9,
  /** Without agreement for so long, everybody gets the stake back. */
  STUCK_MS: 24 * 60 * 60_000,
  /** So long may a call be empty before its open bets are undone. */
  EMPTY_MS: 5 * 60_000,
} as const

/** Why a bet was undone, as the people who bet are told. */
export const CALL_BET_VOID_TEXTS = {
  cancel: 'A turma desfez a aposta. Cada um recebeu o que pagou.',
  alone: 'Ninguém entrou para disputar. As moedas voltaram.',
  same: 'Todo mundo escolheu a mesma resposta, então não tinha contra quem ganhar. As moedas voltaram.',
  stuck: 'Ficou um dia inteiro sem acordo. As moedas voltaram.',
  empty: 'A call esvaziou antes de fechar. As moedas voltaram.',
} as const
export type CallBetVoidReason = keyof typeof CALL_BET_VOID_TEXTS

/** How many equal votes settle a bet, or undo it. */
export function votesNeeded(bettors: number): number {
  // 0.9 × 30 is a hair above 27; without the tolerance it would ask for one vote more.
  return Math.max(1, Math.ceil(CALL_BET_LIMITS.AGREE * bettors - 1e-9))
}

/** The vote to undo a bet and give every stake back. */
export const UNDO_VOTE = -1

/** A bet among the people of a call. Times are those of the server's clock. */
export interface CallPool {
  id: string
  channelId: string
  creatorId: string
  title: string
  options: string[]
  /** In coins, for each who joins. */
  stake: number
  status: 'open' | 'voting' | 'done'
  openedAt: number
  /** The end of the entries. */
  closesAt: number
  /** When the server wrote this down. */
  serverTime: number
  /** In the order of joining. `pick` and `choice` are places in `options`. */
  entries: { userId: string; pick: number; payout?: number }[]
  votes: { userId: string; choice: number }[]
  /** Anything but `win` means that it was undone. */
  outcome?: string
  winner: number | null
  voidReason?: CallBetVoidReason
}
