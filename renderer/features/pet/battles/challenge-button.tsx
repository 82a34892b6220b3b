/*
 * Shows a challenge button, a duel that can be watched or a plain line on what the friend's pet is
 * doing. useBattleChallenge reads the shared battle store, so while one challenge is waiting the
 * buttons of other friends are disabled too, with the same reason. A click goes through
 * battleActions, and the button changes when the store does.
 */
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import type { PetFriend } from '#shared/pet/social.ts'
import { battleActions } from './actions.ts'
import { useBattle } from './store.ts'
import './challenge-button.css'

export function useBattleChallenge(targetId: string, name: string) {
  const waiting = useBattle(({ waiting }) => waiting)
  const hasFainted = useBattle(({ profile }) => profile?.fainted === true)
  // A finished battle that is still in view does not stand in the way of a new challenge.
  const isInBattle = useBattle(({ view }) => view !== null && view.phase !== 'over')
  const { submit } = useSubmit()
  // The first obstacle wins and becomes the tooltip. With none the chain ends in false, and reason
  // falls back to the invitation text.
  const obstacle =
    (waiting && `Aguardando ${waiting.name} responder ao desafio…`) ||
    (hasFainted && 'Seu mascote está desmaiado: durma ou use uma Poção de Vida') ||
    (isInBattle && 'Você já está em uma batalha')
  return {
    disabled: Boolean(obstacle),
    waiting: waiting !== null,
    reason: obstacle || `Desafiar ${name} para uma batalha de mascotes`,
    go: () => submit(() => battleActions.challenge(targetId, name)),
  }
}

interface ChallengeProps {
  targetId: string
  /** The friend's. */
  name: string
  className?: string
  away?: boolean
  fight?: PetFriend['fight']
}

/** Challenges a friend's pet, or says what it is doing. */
export function BattleChallengeButton({
  targetId,
  name,
  className = 'btn sm',
  away = false,
  fight = null,
}: ChallengeProps) {
  const { disabled, waiting, reason, go } = useBattleChallenge(targetId, name)
  // A fight takes precedence over a walk. A duel with an empty battleId gives nothing to watch by,
  // so it falls to the plain text below.
  if (fight?.mode === 'duel' && fight.battleId) return <RunningDuel name={name} {...fight} />
  if (fight)
    return <Doing icon="gamepad">{fight.mode === 'training' ? 'Em treinamento' : 'Em batalha'}</Doing>
  if (away) return <Doing icon="paw">Passeando</Doing>
  return (
    <button type="button" className={className} disabled={disabled} title={reason} onClick={go}>
      <Icon name="bolt" size={15} />
      {waiting ? 'Aguardando resposta…' : 'Desafiar para batalha'}
    </button>
  )
}

/**
 * children is limited to a string because it also serves as the title.
 */
const Doing = ({ icon, children }: { icon: IconName; children: string }) => (
  <p className="battle-doing" title={children}>
    <Icon name={icon} size={14} />
    <span>{children}</span>
  </p>
)

function RunningDuel({ name, battleId, opponent }: { name: string; battleId: string; opponent: string }) {
  // Covers the loading time as well as the open view, so the button is already off between the
  // click and the first sight of the battle.
  const isWatching = useBattle(
    ({ view, spectateLoading }) => spectateLoading !== null || view?.spectator === true,
  )
  return (
    <div className="battle-running">
      <Doing icon="bolt">{`Batalhando contra ${opponent || 'alguém'}`}</Doing>
      <button
        type="button"
        className="btn secondary sm"
        title="Assistir a batalha como espectador"
        aria-label={`Assistir à batalha de ${name}`}
        disabled={isWatching}
        onClick={() => battleActions.spectate(battleId, name)}
      >
        <Icon name="eye" size={16} />
      </button>
    </div>
  )
}
