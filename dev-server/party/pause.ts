// The pause for everybody, and the players who leave and return.
import type { PauseChoice } from '#shared/party/requests.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { realPeople } from '../house/players.ts'
import { beginIntro, endParty } from './frame.ts'
import { byPlayer, refuse } from './games/rules.ts'
import { type PartyRoom, partyTime, type Pause, present, without } from './party.ts'

const { PAUSE_ASK_MS, PAUSE_GO_MS, PLAYERS_MIN } = PARTY_RULES

const isMissing = (pause: Pause | undefined): pause is Pause & { gone: string } =>
  Boolean(pause?.gone && !pause.back && !pause.goAt)

function countDown(room: PartyRoom, pause: Pause): void {
  pause.askUntil = undefined
  pause.goAt ??= room.app.clock.now() + PAUSE_GO_MS
}

function resume({ app, state: party }: PartyRoom): void {
  if (party.pause) party.lag = app.clock.now() - party.pause.at
  party.pause = undefined
}

/** Through the rules screen: only then do the clients build the game anew. */
function restart(room: PartyRoom): void {
  resume(room)
  beginIntro(room, room.state.game)
}

function dropFromGame(room: PartyRoom, userId: string): void {
  const party = room.state
  if (!party.cast?.includes(userId)) return
  party.cast = without(party.cast, userId)
  if (party.cast.length < PLAYERS_MIN) restart(room)
  else party.match?.drop(userId)
}

function giveUpOn(room: PartyRoom, pause: Pause & { gone: string }): void {
  countDown(room, pause)
  dropFromGame(room, pause.gone)
}

/** After a return, the party goes on when every person of the game has picked. */
function countPicks(room: PartyRoom, pause: Pause): void {
  const party = room.state
  const voters = realPeople(room.app, party.cast ?? present(party))
  if (!voters.every((id) => pause.picks[id])) return
  const redos = voters.filter((id) => pause.picks[id] === 'redo').length
  if (redos * 2 > voters.length) restart(room)
  else countDown(room, pause)
}

export function choose(room: PartyRoom, userId: string, choice: PauseChoice): void {
  const party = room.state
  const { pause, phase } = party
  if (!present(party).includes(userId)) refuse('Só quem está jogando decide a pausa')
  if (choice === 'pause') {
    if (phase === 'lobby' || phase === 'end') refuse('Não há nada para pausar agora')
    party.pause ??= { at: partyTime(room), by: userId, picks: {} }
    return
  }
  // Somebody else was quicker, which is no error.
  if (!pause || pause.goAt) return
  if (isMissing(pause)) {
    if (choice === 'yes') pause.askUntil = undefined
    if (choice === 'no') giveUpOn(room, pause)
  } else if (!pause.back) {
    if (choice === 'go') countDown(room, pause)
  } else if (choice === 'go' || (choice === 'redo' && phase === 'play')) {
    pause.picks[userId] = choice
    countPicks(room, pause)
  }
}

/** The question has run out, or the countdown. */
export function pauseRings(room: PartyRoom): void {
  const { pause } = room.state
  if (isMissing(pause)) giveUpOn(room, pause)
  else resume(room)
}

export function playerLeft(room: PartyRoom, userId: string): void {
  const party = room.state
  const { pause } = party
  party.away = [...party.away, userId]
  party.ready = without(party.ready, userId)
  if (party.phase === 'end') return
  const askUntil = room.app.clock.now() + PAUSE_ASK_MS
  if (isMissing(pause)) {
    // The party waits for one player at a time. This one may be who promised that the other returns.
    pause.askUntil ??= askUntil
    dropFromGame(room, userId)
  } else if (party.cast?.includes(userId)) {
    party.pause = { at: partyTime(room), gone: userId, askUntil, picks: {} }
  } else if (!party.cast && present(party).length + party.wait.length < PLAYERS_MIN) {
    resume(room)
    endParty(room)
  } else if (pause && !realPeople(room.app, present(party)).length) countDown(room, pause)
}

export function playerReturned(room: PartyRoom, userId: string): void {
  const party = room.state
  const { pause } = party
  party.away = without(party.away, userId)
  if (!isMissing(pause) || pause.gone !== userId) return
  // The screens count picks against everybody who plays; the guests' don't weigh.
  const guests = room.housePlayers.filter((id) => party.cast?.includes(id))
  Object.assign(pause, { back: true, askUntil: undefined, picks: byPlayer(guests, () => 'go') })
}
