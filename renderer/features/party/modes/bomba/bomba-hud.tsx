import type { PointerEvent } from 'react'
import { plural } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { HudChip, HudSpot } from '#core/ui/play/hud.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useTimed } from '#core/ui/play/time.ts'
import type { HudProps } from '../../core/mode.ts'
import { msUntil } from '../../hud/clock.tsx'
import { formatBombSeconds } from '../../hud/formats.ts'
import { HudBoard, HudRow, HudTop, PartyHud } from '../../hud/pieces.tsx'
import { isInGame, isPlayer } from '../../hud/players.ts'
import { pressBombButton } from './bomb-mode.ts'
import { hasLives } from './places.ts'
import './bomba-hud.css'

const WARNED_SECONDS = 3

export function BombaHud({ v, me }: HudProps) {
  const { bomba } = v
  if (!bomba) return null
  const { phase, round, turn, order, target, lives, max } = bomba
  const isMine = turn === me && isInGame(v, me) && hasLives(bomba, me)
  const livesOf = (id: string) => lives[id] ?? 0
  const rows = order.filter((id) => isPlayer(v, id)).sort((a, b) => livesOf(b) - livesOf(a))
  return (
    <PartyHud
      className={classes('bomb-hud', `bm-${phase}`, isMine && 'is-mine')}
      overlay={phase === 'boom' && <div key={round} className="bomb-blast" />}
    >
      <HudTop>
        <HudChip key={round} className={classes('bomb-pill', phase === 'prep' && 'is-new play-pop')}>
          <b>Bomba {round}</b> · tempo da bomba <b>{formatBombSeconds(target)} s</b>
        </HudChip>
      </HudTop>
      <HudSpot at="bottom-right">
        <HudBoard>
          {rows.map((id) => (
            <HudRow key={id} v={v} id={id} me={me} out={!livesOf(id)} up={id === turn && phase !== 'prep'}>
              <LivesHearts n={livesOf(id)} max={max} />
            </HudRow>
          ))}
        </HudBoard>
      </HudSpot>
      <HudSpot at="bottom">
        {isMine && (phase === 'wait' || phase === 'run') && (
          <BombButton stops={phase === 'run'} endsAt={v.endsAt} />
        )}
      </HudSpot>
    </PartyHud>
  )
}

function LivesHearts({ n, max }: { n: number; max: number }) {
  return (
    <span className="bomb-hearts" role="img" aria-label={plural(n, 'vida', 'vidas')}>
      {Array.from({ length: max }, (_, at) => (
        <Icon key={at} name="heart" size={16} className={classes(at < n && 'is-on')} />
      ))}
    </span>
  )
}

/** On the way down: a click would come too late for a game of hundredths. */
function press(event: PointerEvent): void {
  event.preventDefault()
  event.stopPropagation()
  if (event.button === 0) pressBombButton()
}

function BombButton({ stops, endsAt }: { stops: boolean; endsAt?: number | null }) {
  const seconds = useTimed(
    () => (endsAt ? Math.max(1, Math.ceil(msUntil(endsAt) / 1000)) : Infinity),
    stops ? null : 100,
  )
  const hint = seconds <= WARNED_SECONDS ? `começa sozinho em ${seconds}` : 'clique, toque ou Espaço'
  return (
    <button type="button" className={classes('bomb-button', stops && 'is-stop')} onPointerDown={press}>
      <b>{stops ? 'PAUSAR' : 'APERTAR'}</b>
      <small>{stops ? 'conte na cabeça e pause!' : hint}</small>
    </button>
  )
}
