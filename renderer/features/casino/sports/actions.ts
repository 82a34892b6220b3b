import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { errorText, isAnswerLost, isCancelled } from '#core/net/errors.ts'
import { onReady } from '#core/session/steps.ts'
import { newest } from '#core/state/newest.ts'
import { readStoredWord, writeStoredWord } from '#core/state/stored.ts'
import { showToast } from '#core/ui/store.ts'
import { expectBalance, loadPet } from '#features/pet/index.ts'
import type { Sport } from '#shared/casino/sports.ts'
import type { CouponPick, SportsBoard, SportsGame, SportsTicket } from '#shared/casino/sports-records.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import type { SportsBetRequest } from '#shared/protocol/requests/sports.ts'
import { mergeMatchSnapshot } from './live.ts'
import { useSportsBets } from './store.ts'

const STAKE_KEY = 'kiv.x7'
const FIRST_STAKE = 10

const { getState, setState } = useSportsBets

/** What came as an event while an answer was under way is newer than the answer. */
const keepNews = (game: SportsGame, news: SportsGame | undefined): SportsGame =>
  news ? mergeMatchSnapshot(game, news) : game

/** No error where the user signed out meanwhile. */
const tryToGet = <T extends object>(path: AddressOf<'GET', T>): Promise<T | { error: string | null }> =>
  api.get(path).catch((error) => ({ error: isCancelled(error) ? null : errorText(error) }))

/** Never fails: the old board then stays. */
export const loadSports = newest(async () => {
  const before = getState().g
  const board = await tryToGet<SportsBoard>('/bets/sports/board')
  if ('error' in board) return setState({ ok: true, boardError: board.error })
  const { games, cut, now, synced } = board
  const news = getState().g.filter((game) => !before.includes(game))
  const g = games.map((game) =>
    keepNews(
      game,
      news.find(({ id }) => id === game.id),
    ),
  )
  setState({ g, cut, off: now - wallTime(), synced, ok: true, boardError: null })
})

export const loadMyTickets = newest(async () => {
  const answer = await tryToGet<{ bets: SportsTicket[] }>('/bets/sports/mine')
  if ('error' in answer) setState({ mineError: answer.error })
  else setState({ mine: answer.bets, mineError: null })
})

// What was decided while the connection was down, or bet just before, has sent no event.
onReady(() => {
  const { ok, d } = getState()
  if (!ok) return
  void loadMyTickets()
  void loadSports()
  if (d) void openGame(d.game.id)
})

/** The answer for a game that was closed meanwhile must not open it again. */
let wanted: string | null = null

/** Opens a game, or fetches the open one again. */
export async function openGame(id: string): Promise<void> {
  wanted = id
  const before = getState().d?.game
  const isOpen = before?.id === id
  try {
    const d = await api.get(`/bets/sports/game/${id}`)
    if (wanted !== id) return
    const held = getState().d?.game
    const game = keepNews(d.game, isOpen && held !== before ? held : undefined)
    setState({ d: { ...d, game }, cut: d.cut, off: d.now - wallTime() })
  } catch (error) {
    // Nobody asked to see it again: what is there stays, and the next try may succeed.
    if (wanted === id && !isOpen && !isCancelled(error)) showToast(errorText(error), 'error')
  }
}

export function closeGame(): void {
  wanted = null
  setState({ d: null })
}

export function showTab(tab: Sport | 'mine'): void {
  closeGame()
  setState({ tab, lg: null })
}

/** That of the last coupon. Something else may lie under the same key. */
export function rememberedStake(): number {
  const stake = Number(readStoredWord(STAKE_KEY))
  return stake > 0 ? stake : FIRST_STAKE
}

type PickId = Pick<CouponPick, 'm' | 'o'>
const isSame = (one: PickId, other: PickId) => one.m === other.m && one.o === other.o

/** Puts it on the coupon, or takes it off. */
export function togglePick(pick: Omit<CouponPick, 'a' | 'start'>): void {
  const { c, d, g } = getState()
  const start = [d?.game, ...g].find((game) => game?.id === pick.game)?.start
  if (c.some((held) => isSame(held, pick))) dropPick(pick)
  else setState({ c: [...c, { ...pick, start, a: rememberedStake() }] })
}

// What is taken off the coupon and put on it again is a bet of its own, whatever became of the last try.
export const dropPick = (pick: PickId): void =>
  setState(({ c }) => ({ c: c.filter((held) => !isSame(held, pick)), lost: null }))

export const stakeOn = (pick: PickId, a: number): void =>
  setState(({ c }) => ({ c: c.map((held) => (isSame(held, pick) ? { ...held, a } : held)) }))

export const clearCoupon = (): void => setState({ c: [], lost: null })

/** Places the bets of the coupon. False when they were not taken. */
export async function sendCoupon(): Promise<boolean> {
  const { busy, c: sent, lost } = getState()
  if (busy || !sent.length) return false
  setState({ busy: true })
  // Another bet may be paid meanwhile.
  const putBalance = expectBalance()
  const items = sent.map(({ m, o, a }) => ({ m, o, a }))
  const coupon = JSON.stringify(items)
  let isAgain = lost?.coupon === coupon
  const k = isAgain ? lost!.k : crypto.randomUUID()
  const place = () => api.post('/bets/sports/bet', { k, items } satisfies SportsBetRequest)
  try {
    const { coins } = await place().catch((error) => {
      if (!isAnswerLost(error)) throw error
      // The key keeps it from being bet twice.
      isAgain = true
      return place()
    })
    // The answer to a repeated one may be the first one's.
    if (isAgain) void loadPet()
    else putBalance({ chips: coins })
    writeStoredWord(STAKE_KEY, String(sent.at(-1)!.a))
    // What was added meanwhile is still to be bet.
    const c = getState().c.filter((pick) => !sent.some((one) => isSame(one, pick)))
    setState({ c, busy: false, sent: wallTime(), lost: null })
    void loadSports()
    void loadMyTickets()
    const { d } = getState()
    if (d) void openGame(d.game.id)
    return true
  } catch (error) {
    if (isCancelled(error)) return false
    const isLost = isAnswerLost(error)
    setState({ busy: false, lost: isLost ? { k, coupon } : null })
    // They may have been placed all the same.
    if (isLost) void loadMyTickets()
    showToast(errorText(error), 'error')
    return false
  }
}
