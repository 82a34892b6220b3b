import { useEffect, useState } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { Chip } from '#core/ui/play/facts.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useEvery } from '#core/ui/play/time.ts'
import type { BattleAction, BattleView } from '#shared/battle/records.ts'
import { caveBossOf } from '#shared/world/cave/bosses.ts'
import { useCalmMode } from '../../state/store.ts'
import { later } from '../../state/timers.ts'
import { SceneDialog } from '../../widgets/scene-dialog.tsx'
import { battleActions, POLL_MS, pollBattle } from '../actions.ts'
import { closeBattle } from '../store.ts'
import { ActionMenu, type MenuTab } from './action-menu.tsx'
import { inCoins } from './coins.ts'
import { BattleCountdown } from './countdown.tsx'
import { idleLine, Narration } from './narration.tsx'
import { TRAINING_IS_FREE } from './outcome.ts'
import { BattleResult } from './result.tsx'
import { BattleStage } from './stage.tsx'
import { usePlayback } from './use-playback.ts'
import './battle-screen.css'

const LEAVE_MS = 4000

/** Give each battle its own key. */
export function BattleScreen({ view }: { view: BattleView }) {
  const { id, phase, spectator, turn, you } = view
  const calm = useCalmMode()
  const played = usePlayback(view)
  const { isBusy, event } = played
  const { busy: isActing, submit } = useSubmit()
  const [tab, setTab] = useState<MenuTab>('fight')
  useEvery(phase === 'over' ? null : POLL_MS, () => void pollBattle())

  const isLeaving = spectator && phase === 'over' && !isBusy
  useEffect(
    () => (isLeaving ? later(LEAVE_MS, () => void battleActions.stopWatching(id)) : undefined),
    [isLeaving, id],
  )

  const act = (action: BattleAction) =>
    submit(async () => {
      setTab('fight')
      played.awaitEvents()
      await battleActions.act(id, action)
    })

  // The last blow is still to be seen when the battle is over, and may come after the answer that tells of the end.
  const isSettled = !isBusy && played.waitsUntil === null
  const isFighting = phase === 'fighting' || (phase === 'over' && !isSettled)
  const isOver = phase === 'over' && isSettled && !spectator
  const onEscape = () => {
    if (isOver) closeBattle()
    else if (spectator) void battleActions.stopWatching(id)
    else setTab('fight')
  }
  return (
    <SceneDialog
      label="Batalha de mascotes"
      className={classes('game-dialog battle-screen', view.night && 'night')}
      mood={view.mode === 'cave' || view.mode === 'boss' ? 'cave' : 'battle'}
      calm={calm}
      onEscape={onEscape}
    >
      <Band view={view} isFighting={isFighting} />
      <BattleStage view={view} played={played} isBusy={isBusy} calm={calm}>
        {phase === 'countdown' &&
          (spectator ? (
            <p className="battle-soon">A batalha vai começar…</p>
          ) : (
            <BattleCountdown view={view} calm={calm} />
          ))}
        {isOver && <BattleResult view={view} onClose={closeBattle} />}
      </BattleStage>
      {phase !== 'countdown' && (
        <div className="battle-foot">
          <Narration
            number={played.number}
            told={isBusy ? (event?.text ?? '') : null}
            idle={idleLine(view)}
            calm={calm}
            onAdvance={played.advance}
          />
          {isFighting && !spectator && (
            <ActionMenu
              view={view}
              ready={phase === 'fighting' && turn === you && isSettled && !isActing}
              busy={!isSettled || isActing}
              tab={tab}
              onTab={setTab}
              onAct={act}
            />
          )}
        </div>
      )}
    </SceneDialog>
  )
}

interface BandProps {
  view: BattleView
  isFighting: boolean
}

function bandOf({ view, isFighting }: BandProps): { icon: IconName; text: string } | null {
  const { mode, stake, sides, you } = view
  switch (mode) {
    case 'training':
      return { icon: 'gamepad', text: TRAINING_IS_FREE }
    case 'wild':
      return { icon: 'paw', text: 'Selvagem: vale XP e talvez um pergaminho' }
    case 'cave':
      return { icon: 'gamepad', text: 'Bicho da caverna: perder te manda para casa' }
    case 'boss': {
      const { name, title } = caveBossOf(sides[you ? 0 : 1].boss?.id)
      return { icon: 'crown', text: `${name}, ${title}: sem fuga` }
    }
    case 'duel':
      return isFighting && stake.agreed > 0
        ? { icon: 'coin', text: `Valendo ${inCoins(stake.agreed)}` }
        : null
  }
}

/** What the fight is worth, and the way out for those who only watch. */
function Band(props: BandProps) {
  const band = bandOf(props)
  const { spectator, id } = props.view
  return (
    <header className="play-head battle-band" data-empty={(!band && !spectator) || undefined}>
      {spectator && <Chip icon="eye">Espectador</Chip>}
      {band && (
        <p className="play-logo">
          <Icon name={band.icon} size={18} />
          {band.text}
        </p>
      )}
      {spectator && (
        <BusyButton className="btn secondary sm play-head-end" onClick={() => battleActions.stopWatching(id)}>
          Sair
        </BusyButton>
      )}
    </header>
  )
}
