import { Suspense, useEffect } from 'react'
import { lazily } from '#core/ui/loading/lazily.ts'
import { useSecondsLeft } from '#core/ui/play/time.ts'
import { tableGameName } from '#shared/pet/table-games/games.ts'
import type { DuelInvite } from '#shared/pet/table-games/records.ts'
import { useBattle } from '../../battles/store.ts'
import { localTime } from '../../state/clock.ts'
import { takeInvite } from '../../state/invites.ts'
import { useActivePet } from '../../state/store.ts'
import { Nudge, TakenUp } from '../../widgets/nudge.tsx'
import { answerInvite, showHeldDuel, usePetDuel } from './store.ts'

const DuelPanel = lazily(async () => (await import('./duel-panel.tsx')).DuelPanel)

export function DuelOverlay() {
  const {
    invites: [invite],
    match,
    isHeld,
  } = usePetDuel()
  // A battle comes first, also one that was held back: its turns run out, and a duel over it can only be given up.
  const isFighting = useBattle(({ view }) => view !== null && !view.spectator)
  if (!useActivePet()) return null
  const waits = isFighting ? 'Depois da batalha' : match?.status === 'playing' && 'Depois da partida'
  return (
    <>
      {invite && <DuelInviteToast key={invite.id} invite={invite} waits={waits} />}
      {match && isHeld && (
        <TakenUp icon="gamepad" openLabel="Jogar" waits={isFighting} onOpen={showHeldDuel} />
      )}
      <Suspense>{match && !isHeld && !isFighting && <DuelPanel key={match.id} match={match} />}</Suspense>
    </>
  )
}

interface ToastProps {
  invite: DuelInvite
  /** Whoever accepted before that would leave the other alone at the board, or be refused and lose the challenge. */
  waits: string | false
}

function DuelInviteToast({ invite: { id, fromName, game, expiresAt }, waits }: ToastProps) {
  const seconds = useSecondsLeft(localTime(expiresAt))
  useEffect(() => {
    if (!seconds) takeInvite(usePetDuel, id)
  }, [seconds, id])
  return (
    seconds > 0 && (
      <Nudge
        icon="gamepad"
        acceptLabel="Aceitar"
        waits={waits}
        onAccept={() => answerInvite(id, 'accept')}
        onDecline={() => answerInvite(id, 'decline')}
      >
        <b>{fromName}</b> te desafiou no {tableGameName(game)}
        <small aria-live="off"> · {seconds}s</small>
      </Nudge>
    )
  )
}
