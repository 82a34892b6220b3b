/*
 * Runs bets that go from open to voting to done, kept in memory for as long as the server runs.
 * Joining charges the stake; entries close when the time is up or everyone in the call has joined,
 * and votes then decide the result. Timers and requests both check the status before they act, so
 * a bet is settled once. Whatever changes a bet is followed by a CALL_POOL message to the call and
 * the bettors. House players take part through the same routes as people.
 */
import {
  CALL_BET_LIMITS as LIMITS,
  UNDO_VOTE,
  votesNeeded,
  type CallBetVoidReason,
  type CallPool,
} from '#shared/call-games/call-bets.ts'
import {
  joinCallBetSchema,
  openCallBetSchema,
  voteCallBetSchema,
} from '#shared/protocol/requests/call-bets.ts'
import { callers } from '../calls/voice-states.ts'
import type { App } from '../core/app.ts'
import { check, Failure, found } from '../core/failure.ts'
import { newId } from '../core/ids.ts'
import { afterThinking, housePlayersIn, isHousePlayer, playAs, realPeople } from '../house/players.ts'
import { charge, transact } from '../wallet/wallet.ts'
import { mustBeInCall } from './registry.ts'

/** A result stays listed for so long: whoever was cut off when it came still learns of it. */
const RESULT_KEPT_MS = 5 * 60_000
const NO_SUCH_ANSWER = 'Essa resposta não existe'

/**
 * The stored form has no serverTime, because snapshot stamps the current time on each copy it
 * hands out.
 */
type Bet = Omit<CallPool, 'serverTime'>

/** Those who were right share the pot in whole cents, the odd ones going to the earliest. Else all get their stake. */
export function payoutsOf({ entries, stake, winner }: Pick<Bet, 'entries' | 'stake' | 'winner'>): number[] {
  const right = entries.filter(({ pick }) => pick === winner)
  // This also covers a void bet: its winner is still null, which no pick equals.
  if (!right.length) return entries.map(() => stake)
  // Whole cents keep the split exact. The rounding is needed because 1.1 * 100 gives
  // 110.00000000000001.
  const cents = Math.round(stake * 100) * entries.length
  // Four stakes of 2.50 make 1000 cents. Three winners get 333 each and the one cent left goes to
  // place 0, so the shares are 3.34, 3.33 and 3.33.
  const shareOf = (place: number) => Math.floor(cents / right.length) + (place < cents % right.length ? 1 : 0)
  return entries.map((entry) => (right.includes(entry) ? shareOf(right.indexOf(entry)) / 100 : 0))
}

/** Bets among the people of a call, who also decide by vote what happened. */
export function bets(app: App): void {
  const { routes, clock } = app
  // Holds finished bets too, until the timer set in settle removes them.
  const all = new Map<string, Bet>()
  /** By channel: cancels the wait for somebody to come back into its empty call. */
  const emptyWaits = new Map<string, () => void>()

  const snapshot = (bet: Bet): CallPool => ({ ...bet, serverTime: clock.now() })
  const bettors = ({ entries }: Bet) => entries.map(({ userId }) => userId)
  // Somebody in no call passes undefined, which matches no bet.
  const runningIn = (channelId?: string) =>
    [...all.values()].filter((bet) => bet.channelId === channelId && bet.status !== 'done')
  // Bettors are included because they may have left the call and still have a stake in the result.
  const tell = (bet: Bet) =>
    app.gateway.send([...callers(app, bet.channelId), ...bettors(bet)], 'CALL_POOL', snapshot(bet))

  /** Only if the bet is still where it is now. */
  function later(bet: Bet, ms: number, work: () => void): void {
    // The timer is not cancelled when the bet moves on. Since a status is never returned to,
    // comparing it is enough to make an outdated timer do nothing.
    const { status } = bet
    clock.after(ms, () => {
      if (bet.status !== status) return
      work()
      tell(bet)
    })
  }

  // Ends the bet with a winning answer or a reason to void it. It does not check whether the bet
  // is already done, so callers must have done that, and must tell the others afterwards.
  function settle(bet: Bet, result: number | CallBetVoidReason): void {
    bet.status = 'done'
    Object.assign(
      bet,
      typeof result === 'number'
        ? { outcome: 'win', winner: result }
        : { outcome: 'void', voidReason: result },
    )
    // Must come after the winner is set, since payoutsOf reads it from the bet. The payouts come
    // in the order of the entries.
    payoutsOf(bet).forEach((payout, at) => (bet.entries[at].payout = payout))
    transact(app, ...bet.entries.map(({ userId, payout }) => ({ userId, coins: payout })))
    clock.after(RESULT_KEPT_MS, () => all.delete(bet.id))
  }

  // Runs at closing time or as soon as the last person in the call joins. With no entries or just
  // one there is nobody to bet against; with equal picks nobody could lose.
  function closeEntries(bet: Bet): void {
    if (bet.entries.length < 2) return settle(bet, 'alone')
    if (new Set(bet.entries.map(({ pick }) => pick)).size === 1) return settle(bet, 'same')
    bet.status = 'voting'
    later(bet, LIMITS.STUCK_MS, () => settle(bet, 'stuck'))
    // With house players alone there is no person's vote to follow, so they agree on the earliest
    // pick.
    if (!realPeople(app, bettors(bet)).length) letHouseVote(bet, () => bet.entries[0].pick)
  }

  // choose is called when each player votes, not when the vote is planned, so a choice changed in
  // the meantime counts.
  function letHouseVote(bet: Bet, choose: () => number): void {
    for (const userId of bettors(bet).filter((id) => isHousePlayer(app, id)))
      afterThinking(app, () =>
        playAs(app, userId, 'POST', `/call-pools/${bet.id}/vote`, { choice: choose() }),
      )
  }

  routes.get('/call-pools', ({ me }) => {
    const here = runningIn(app.data.voice.get(me.id)?.channelId)
    // People in the call see what is running there. Bettors also see their own bets from
    // elsewhere, and their finished ones while these are kept.
    return [...all.values()].filter((bet) => here.includes(bet) || bettors(bet).includes(me.id)).map(snapshot)
  })

  routes.post('/call-pools', ({ me, body }) => {
    const { minutes, ...asked } = check(openCallBetSchema, body)
    const channelId = app.data.voice.get(me.id)?.channelId
    if (!channelId) throw new Failure(409, 'Entre numa call para abrir uma aposta.')
    // Bets in voting count towards the limit as well as open ones.
    if (runningIn(channelId).length >= LIMITS.ACTIVE_PER_CALL)
      throw new Failure(409, `Esta call já tem ${LIMITS.ACTIVE_PER_CALL} apostas em andamento`)
    const openedAt = clock.now()
    const closesAt = openedAt + minutes * 60_000
    const bet: Bet = {
      ...asked,
      id: newId(),
      channelId,
      creatorId: me.id,
      status: 'open',
      openedAt,
      closesAt,
      entries: [],
      votes: [],
      winner: null,
    }
    all.set(bet.id, bet)
    later(bet, closesAt - openedAt, () => closeEntries(bet))
    // Going round the answers keeps the house from agreeing: with three answers, four players pick
    // 0, 1, 2 and 0.
    housePlayersIn(app, channelId).forEach((userId, at) =>
      afterThinking(app, () =>
        playAs(app, userId, 'POST', `/call-pools/${bet.id}/join`, { pick: at % bet.options.length }),
      ),
    )
    tell(bet)
    return snapshot(bet)
  })

  // Registers one step of a bet that is allowed in a single status. If work throws, nobody is told
  // and the caller gets the failure.
  const move = (
    path: string,
    status: Bet['status'],
    work: (bet: Bet, userId: string, body: unknown) => void,
  ) =>
    routes.post(`/call-pools/:bet/${path}`, ({ me, params, body }) => {
      const bet = found(all.get(params.bet), 'Essa aposta não existe mais')
      if (bet.status !== status)
        throw new Failure(409, status === 'open' ? 'As entradas já fecharam' : 'A votação não está aberta')
      work(bet, me.id, body)
      tell(bet)
      return snapshot(bet)
    })

  move('join', 'open', (bet, userId, body) => {
    const { pick } = check(joinCallBetSchema, body)
    found(bet.options[pick], NO_SUCH_ANSWER)
    mustBeInCall(app, bet.channelId, userId)
    if (bettors(bet).includes(userId)) throw new Failure(409, 'Você já entrou nessa aposta')
    // The charge comes after every check and before the entry, so a refused join costs nothing and
    // an unpaid one is not listed.
    charge(app, userId, bet.stake)
    bet.entries.push({ userId, pick })
    // Somebody alone in the call does not close the bet by joining; it stays open for others until
    // its time is up.
    if (bet.entries.length > 1 && callers(app, bet.channelId).every((id) => bettors(bet).includes(id)))
      closeEntries(bet)
  })

  move('vote', 'voting', (bet, userId, body) => {
    const { choice } = check(voteCallBetSchema, body)
    if (choice !== UNDO_VOTE) found(bet.options[choice], NO_SUCH_ANSWER)
    if (!bettors(bet).includes(userId)) throw new Failure(403, 'Só quem apostou vota')
    // Each bettor has one vote, and voting again changes it in place. It keeps its position, which
    // decides below whom the house follows.
    const vote = bet.votes.find((cast) => cast.userId === userId) ?? { userId, choice }
    vote.choice = choice
    if (!bet.votes.includes(vote)) bet.votes.push(vote)
    // Only the choice just cast can have gained a vote, so no other needs counting.
    if (bet.votes.filter((cast) => cast.choice === choice).length >= votesNeeded(bet.entries.length))
      settle(bet, choice === UNDO_VOTE ? 'cancel' : choice)
    else if (vote === bet.votes.find((cast) => !isHousePlayer(app, cast.userId)))
      letHouseVote(bet, () => vote.choice)
  })

  move('cancel', 'open', (bet, userId) => {
    if (bet.creatorId !== userId) throw new Failure(403, 'Só quem abriu a aposta pode desfazer')
    // The creator's own entry does not stand in the way; settling gives that stake back.
    if (bettors(bet).some((id) => id !== userId))
      throw new Failure(409, 'Já tem gente nessa aposta: agora só dá para desfazer na votação')
    settle(bet, 'cancel')
  })

  // Each departure replaces the channel's earlier wait. People are looked for only when the wait
  // ends, so coming back in time saves the bets. Those already in voting are left to their own
  // timer.
  app.onLeftCall.push((_userId, channelId) => {
    emptyWaits.get(channelId)?.()
    const undoIfEmpty = () => {
      if (realPeople(app, callers(app, channelId)).length) return
      for (const bet of runningIn(channelId).filter(({ status }) => status === 'open')) {
        settle(bet, 'empty')
        tell(bet)
      }
    }
    if (runningIn(channelId).length) emptyWaits.set(channelId, clock.after(LIMITS.EMPTY_MS, undoIfEmpty))
  })
}
