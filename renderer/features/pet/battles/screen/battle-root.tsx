import { useEffect } from 'react'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { useEvery, useSecondsLeft } from '#core/ui/play/time.ts'
import type { BattleInvite } from '#shared/battle/records.ts'
import { localTime } from '../../state/clock.ts'
import { takeInvite } from '../../state/invites.ts'
import { Nudge, NudgePlace, TakenUp } from '../../widgets/nudge.tsx'
import { battleActions, POLL_MS, pollBattle } from '../actions.ts'
import { showHeldBattle, useBattle } from '../store.ts'

const loadScreen = () => import('./battle-screen.tsx')
const BattleScreen = lazily(async () => (await loadScreen()).BattleScreen)

/** Challenges, and the battle on screen. */
export const BattleRoot = () => (
  <>
    <BattleNudge />
    <BattleLoader />
  </>
)

function BattleLoader() {
  const { view, isHeld } = useBattle(({ view, isHeld }) => ({ view, isHeld }))
  const name = useBattle(({ spectateLoading }) => spectateLoading)
  // Until the fight begins the boss rises in its cave.
  const isRising = view?.mode === 'boss' && view.phase === 'countdown'
  useEvery(isRising ? POLL_MS : null, () => void pollBattle())
  if (isRising) return null
  if (view && isHeld) return <TakenUp icon="bolt" openLabel="Lutar" onOpen={showHeldBattle} />
  if (view) return <BattleScreen key={view.id} view={view} />
  if (name === null) return null
  return (
    <GameDialog mood="battle" size="sm" label="Carregando a batalha" onClose={() => {}}>
      <div className="empty">
        <Spinner large />
        <p>Carregando a batalha de {name}…</p>
      </div>
    </GameDialog>
  )
}

function BattleNudge() {
  const { invite, waiting, view } = useBattle(({ invites: [invite], waiting, view }) => ({
    invite,
    waiting,
    view,
  }))
  // The few seconds for the stakes run from the acceptance on.
  useEffect(() => void loadScreen().catch(() => {}), [])
  if (view) return null
  return (
    <>
      {waiting && (
        <NudgePlace>
          <p className="pet-nudge" role="status">
            <Icon name="bolt" size={18} />
            Desafio enviado a {waiting.name}… esperando
          </p>
        </NudgePlace>
      )}
      {invite && <Challenge key={invite.id} {...invite} />}
    </>
  )
}

function Challenge({ id, fromName, fromLevel, expiresAt }: BattleInvite) {
  const seconds = useSecondsLeft(localTime(expiresAt))
  useEffect(() => {
    if (!seconds) takeInvite(useBattle, id)
  }, [seconds, id])
  if (!seconds) return null
  return (
    <Nudge
      icon="bolt"
      acceptLabel="Aceitar"
      onAccept={() => battleActions.answer(id, 'accept')}
      onDecline={() => battleActions.answer(id, 'decline')}
    >
      {fromName} (Nv {fromLevel}) te desafiou para uma batalha
      <small aria-live="off"> · {seconds}s</small>
    </Nudge>
  )
}
