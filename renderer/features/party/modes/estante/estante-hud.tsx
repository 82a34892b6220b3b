import { Icon } from '#core/ui/controls/icon.tsx'
import { HudCard, HudChip, HudSpot } from '#core/ui/play/hud.tsx'
import { KeyCap } from '#core/ui/play/pieces.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useTimed } from '#core/ui/play/time.ts'
import { PARTY_RULES, shelfHitPoints } from '#shared/party/rules.ts'
import type { ShelfView } from '#shared/party/views/shelf.ts'
import { partyNow } from '../../client.ts'
import type { HudProps } from '../../core/mode.ts'
import { msUntil, PartyClock } from '../../hud/clock.tsx'
import { formatTenths } from '../../hud/formats.ts'
import { HudBoard, HudFrame, HudRow, HudTop, PartyHud } from '../../hud/pieces.tsx'
import { isInGame, roundCount } from '../../hud/players.ts'
import { usePartyHud } from '../../hud/store.ts'
import { shelfDone } from './shelf-mode.ts'
import '../room/room-hud.css'
import './estante-hud.css'

const { SHELF_SLOTS, SHELF_REVEAL_MS } = PARTY_RULES
const BEAT_MS = 100
const RESULTS_AFTER_MS = 4600
const SOLUTION_AFTER_MS = 5200

type Props = Omit<HudProps, 'locked'> & { shelf: ShelfView }

const FRAME_TONES: Record<string, string> = {
  show: 'var(--toy-yellow)',
  sort: 'var(--toy-green)',
  right: '#c9a7ff',
}

export function EstanteHud({ v, me }: HudProps) {
  return v.shelf ? <ShelfHud v={v} me={me} shelf={v.shelf} /> : null
}

function ShelfHud({ v, me, shelf }: Props) {
  const { phase, round } = shelf
  const revealing = phase === 'reveal'
  const revealedFor = (ms: number) => revealing && SHELF_REVEAL_MS - msUntil(v.endsAt) > ms
  const showsResults = useTimed(() => revealedFor(RESULTS_AFTER_MS), revealing ? BEAT_MS : null)
  const showsSolution = useTimed(() => revealedFor(SOLUTION_AFTER_MS), revealing ? BEAT_MS : null)
  const step = revealing ? (showsSolution ? 'right' : 'mine') : phase
  const playing = isInGame(v, me)
  const message = {
    prep: `Rodada ${round}: prepare-se para decorar!`,
    show: 'DECORE onde está cada coisa!',
    mess: 'A cortina fechou... alguém está bagunçando!',
    sort: 'ARRUME! Clique num objeto e depois no lugar dele',
    mine: playing ? 'Como você deixou' : 'Resultado',
    right: 'Assim era o certo',
  }[step]

  return (
    <PartyHud
      className={classes('room-hud', `sh-${phase}`, revealing && `is-${step}`)}
      overlay={FRAME_TONES[step] && <HudFrame tone={FRAME_TONES[step]} />}
    >
      <HudTop message={message} messageKey={step}>
        <HudChip>
          Rodada {round} de {roundCount(v)}
        </HudChip>
        {!revealing && phase !== 'mess' && <PartyClock v={v} big />}
        {step === 'mine' && playing && <Legend />}
      </HudTop>
      <HudSpot at="bottom">
        {phase === 'sort' && <Dock v={v} me={me} shelf={shelf} />}
        {showsResults && <Results v={v} me={me} shelf={shelf} />}
      </HudSpot>
    </PartyHud>
  )
}

function Legend() {
  const count = usePartyHud((hud) => hud.count)
  return (
    <HudChip className="shelf-legend">
      <Icon name="check" size={18} strokeWidth={3.5} data-right /> certo{' '}
      <Icon name="x" size={18} strokeWidth={3.5} /> errado
      {count !== null && (
        <b key={count} className="play-pop">
          {count}/{SHELF_SLOTS}
        </b>
      )}
    </HudChip>
  )
}

function Dock({ v, me, shelf: { done, sortAt } }: Props) {
  const worth = useTimed(() => formatTenths(shelfHitPoints(sortAt ? partyNow() - sortAt : 0)), BEAT_MS)
  const playing = isInGame(v, me)
  return (
    <HudCard className="room-dock">
      <span>
        Cada acerto vale <b className="shelf-worth">{worth}</b>
      </span>
      {playing && !done.includes(me) ? (
        <button type="button" className="btn" onClick={shelfDone}>
          <Icon name="check" size={18} /> Pronto! <KeyCap>Enter</KeyCap>
        </button>
      ) : (
        <b>{playing ? 'Pronto! Esperando a turma...' : 'Assistindo'}</b>
      )}
      <span className="hint">
        {done.length}/{(v.cast ?? v.roster ?? v.players).length} prontos
      </span>
    </HudCard>
  )
}

function Results({ v, me, shelf: { res = {}, totals } }: Props) {
  const rows = Object.entries(res).sort(([, a], [, b]) => b.pts - a.pts)
  if (!rows.length) return null
  return (
    <HudBoard className="room-results play-pop">
      {rows.map(([id, { hits, pts }]) => (
        <HudRow key={id} v={v} id={id} me={me}>
          <span>
            {hits}/{SHELF_SLOTS}
          </span>
          <b>+{formatTenths(pts)}</b>
          <small>{formatTenths(totals[id] ?? 0)}</small>
        </HudRow>
      ))}
    </HudBoard>
  )
}
