import { api } from '#core/net/api.ts'
import { isAnswerLost } from '#core/net/errors.ts'
import { onReady } from '#core/session/steps.ts'
import { createStore } from '#core/state/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { isPlaying } from '#core/ui/play/playing.ts'
import { showToast } from '#core/ui/store.ts'
import type { VersusGameId } from '#shared/pet/table-games/games.ts'
import {
  type DuelEvent,
  type DuelInvite,
  type DuelMatch,
  type Move,
  movesMade,
} from '#shared/pet/table-games/records.ts'
import { putInvite, takeInvite } from '../../state/invites.ts'
import { tellRefusal } from '../../state/refusal.ts'
import { emptyOnSignOut, later, oneTimer } from '../../state/timers.ts'

const ANSWER_MS = 60_000

interface PetDuel {
  /** Received, and not yet answered. The first is shown. */
  invites: readonly DuelInvite[]
  match: DuelMatch | null
  /** The match isn't shown yet: see `TakenUp`. */
  isHeld: boolean
  /** The match as it stood before the line was down, while nothing has been heard of it since. */
  unheard: DuelMatch | null
  /** Sent, and not yet answered. */
  waiting: { inviteId: string; name: string } | null
}

export const usePetDuel = createStore<PetDuel>(() => ({
  invites: [],
  match: null,
  isHeld: false,
  unheard: null,
  waiting: null,
}))
emptyOnSignOut(usePetDuel)

const NEWS_MS = 3000
// The other's move may have come meanwhile, and not every server tells it again.
onReady(() => {
  const { match } = usePetDuel.getState()
  later(NEWS_MS, () => usePetDuel.setState({ unheard: match }))
})

/** The other's move may come before the answer to one's own, which would give them the turn back for ever. */
function showMatch(match: DuelMatch): void {
  const held = usePetDuel.getState().match
  const isOlder =
    held?.id === match.id && (held.status !== 'playing' || movesMade(match.state) < movesMade(held.state))
  // The challenge may have been taken up in another window.
  if (held?.id !== match.id)
    usePetDuel.setState(({ invites }) => ({
      invites: invites.filter(({ fromName }) => !match.names.includes(fromName)),
    }))
  if (!isOlder) usePetDuel.setState({ match })
}

export function onPetDuel(event: DuelEvent): void {
  if (event.kind === 'invite') return putInvite(usePetDuel, event.invite)
  const { waiting } = usePetDuel.getState()
  usePetDuel.setState({ waiting: null })
  if (event.kind === 'declined') return showToast(`${event.byName} recusou o desafio`)
  if (waiting) usePetDuel.setState({ isHeld: isPlaying() })
  showMatch(event.match)
}

export const showHeldDuel = (): void => usePetDuel.setState({ isHeld: false })

const waitingTimer = oneTimer()

export async function inviteToDuel(targetId: string, game: VersusGameId, name: string): Promise<void> {
  try {
    const { id } = await api.post('/pets/pvp/invite', { targetId, game })
    usePetDuel.setState({ waiting: { inviteId: id, name } })
    waitingTimer(ANSWER_MS, () => usePetDuel.setState({ waiting: null }))
    showToast(`Desafio enviado para ${name}. Ele tem 1 minuto para aceitar.`, 'success')
  } catch (error) {
    reportError(error)
  }
}

export async function answerInvite(id: string, answer: 'accept' | 'decline'): Promise<void> {
  const invite = takeInvite(usePetDuel, id)
  const request = api.post(`/pets/pvp/invite/${id}/${answer}`)
  const match = await request.catch((error) => {
    tellRefusal(error)
    // The other still waits, and the rest of the minute is left for another try.
    if (invite && isAnswerLost(error)) putInvite(usePetDuel, invite)
  })
  if (!match?.id) return
  // The user has begun this one, and waits for no other.
  usePetDuel.setState({ isHeld: false, waiting: null })
  showMatch(match)
}

export async function playDuelMove(id: string, move: Move): Promise<void> {
  const match = await api.post(`/pets/pvp/${id}/move`, { move }).catch(tellRefusal)
  if (match && usePetDuel.getState().match?.id === id) showMatch(match)
}

/** Gives up a match that is still running. */
export function closeDuel(): void {
  const { match } = usePetDuel.getState()
  usePetDuel.setState({ match: null })
  if (match?.status === 'playing') api.post(`/pets/pvp/${match.id}/leave`).catch(() => {})
}
