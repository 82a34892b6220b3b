import { Icon } from '#core/ui/controls/icon.tsx'
import { HudCard, HudChip, HudSpot } from '#core/ui/play/hud.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { useTimed } from '#core/ui/play/time.ts'
import { FLOOR_COLORS, FLOOR_EVENTS, floorPickMs, type FloorWind } from '#shared/party/floor-rules.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { FloorWord, PisoView } from '#shared/party/views/floor.ts'
import type { HudProps } from '../../core/mode.ts'
import { msUntil, PartyClock } from '../../hud/clock.tsx'
import { HudBoard, HudRow, HudTop, KeyHint, PartyHud } from '../../hud/pieces.tsx'
import { isInGame, isPlayer } from '../../hud/players.ts'
import { usePartyHud } from '../../hud/store.ts'
import { windOf, windShare } from './wind.ts'
import './piso-hud.css'

const BEAT_MS = 100

type Props = Omit<HudProps, 'locked'> & { piso: PisoView }

const isColor = (color: number | null | undefined) => typeof color === 'number'

function wordsOf({ seq, word, ink, word2, ink2 }: PisoView): FloorWord[] | null {
  if (seq) return seq
  if (!isColor(word) || !isColor(ink) || !isColor(word2) || !isColor(ink2)) return null
  return [
    { w: word, i: ink },
    { w: word2, i: ink2 },
  ]
}

const wordCount = (piso: PisoView) => wordsOf(piso)?.length ?? 2

function messageOf({ v, me, piso }: Props): string {
  const { phase, ev, alive } = piso
  if (phase === 'ready')
    return ev ? `Evento: ${FLOOR_EVENTS[ev].name}! ${FLOOR_EVENTS[ev].how}` : 'Prepare-se!'
  if (phase === 'over') return 'Fim da rodada'
  if (isInGame(v, me) && !alive.includes(me)) return 'Você caiu: agora é torcer!'
  if (phase === 'show')
    return ev === 'vento' ? 'Olha o vento! Lá vem outra palavra' : 'Prepare-se: lá vem outra palavra'
  if (phase === 'mark') {
    const count = `(${piso.marked.length}/${alive.filter((id) => isPlayer(v, id)).length})`
    return `${piso.mine === null ? 'Clique no quadrado que vai cair!' : 'Escolhido! Esperando a turma'} ${count}`
  }
  if (phase === 'pick') {
    if (ev === 'seq') return `Pise nas ${wordCount(piso)} cores na ordem, só pelos apagados!`
    if (ev === 'briga') return 'Corra para a cor ESCRITA e empurre os outros!'
    if (ev === 'vento') return 'CORRA para a cor ESCRITA, contra o vento!'
    return 'CORRA para a cor ESCRITA! (a tinta é pegadinha)'
  }
  if (ev === 'seq') return 'Quem não completou a sequência, voa!'
  if (ev === 'briga') return 'BRIGA! Derrube quem ainda está de pé!'
  return ev === 'corte' ? 'Lá vão os quadrados escolhidos...' : 'CONGELA!'
}

export function PisoHud({ v, me }: HudProps) {
  const { piso } = v
  if (!piso) return null
  const props = { v, me, piso }
  const { phase, turn, ev, alive } = piso
  const wind = windOf(piso)
  const punches = ev === 'briga' && alive.includes(me) && ['show', 'pick', 'drop'].includes(phase)
  return (
    <PartyHud className={classes('floor-hud', `ps-${phase}`, ev && `ev-${ev}`)}>
      <HudTop message={messageOf(props)} messageKey={`${phase}${turn}`} below={<WordSign {...props} />}>
        <RoundPill {...piso} />
        {ev && <HudChip className="pt-ev">{FLOOR_EVENTS[ev].name}</HudChip>}
        {phase !== 'drop' && phase !== 'over' && <PartyClock v={v} big />}
      </HudTop>
      <HudSpot at="bottom-left">
        <Board {...props} />
      </HudSpot>
      <HudSpot at="bottom-right">
        {wind && <WindGauge {...wind} />}
        {punches && (
          <HudCard>
            <KeyHint cap="Clique">ou</KeyHint> <KeyHint cap="F">soco</KeyHint>
          </HudCard>
        )}
      </HudSpot>
    </PartyHud>
  )
}

function RoundPill({ phase, round, rounds, turn, roundAt }: PisoView) {
  const running = phase !== 'ready' && phase !== 'over'
  const endsAt = roundAt + PARTY_RULES.PISO_ROUND_MS
  const seconds = useTimed(() => Math.ceil(msUntil(endsAt) / 1000), running ? BEAT_MS : null)
  return (
    <HudChip className="floor-pill">
      Rodada {round} de {rounds}
      {turn > 0 && ` · jogada ${turn}`}
      {running && ` · ${seconds}s`}
    </HudChip>
  )
}

function WordSign({ v: { endsAt }, me, piso }: Props) {
  const { phase, round, turn, ev = null, word, ink } = piso
  const picking = phase === 'pick' && Boolean(endsAt)
  const halfMs = floorPickMs(round, ev, wordCount(piso)) / 2
  const gone = useTimed(() => picking && msUntil(endsAt) <= halfMs, picking ? BEAT_MS : null)
  const progress = Math.max(
    usePartyHud((hud) => hud.step),
    piso.prog[me] ?? 0,
  )
  if (!isColor(word) || !isColor(ink) || !['pick', 'mark', 'drop'].includes(phase)) return null
  const words = ev === 'seq' ? wordsOf(piso) : null
  const [rule, riddle] = words
    ? ['Vale a palavra, na ordem', 'Sumiu! Lembra a ordem?']
    : ['Vale a palavra', 'Sumiu! Lembra qual era?']
  const states = [phase === 'pick' && 'is-new', gone && 'is-gone', words && `is-two is-n${words.length}`]
  return (
    <div key={turn} className={classes('floor-sign play-pop', ...states)} role="status">
      <small>{gone ? riddle : rule}</small>
      {gone ? (
        <b>?????</b>
      ) : words ? (
        <ol>
          {words.map((entry, at) => (
            <li key={at} className={classes(at < progress && 'is-done')}>
              <i>{at + 1}</i>
              <Word {...entry} />
              <Icon name="check" size={16} strokeWidth={4} />
            </li>
          ))}
        </ol>
      ) : (
        <Word w={word} i={ink} />
      )}
    </div>
  )
}

function Word({ w, i }: FloorWord) {
  return <b style={cssVars({ tone: FLOOR_COLORS[i].css })}>{FLOOR_COLORS[w].name}</b>
}

function WindGauge(wind: FloorWind) {
  const degrees = Math.round((Math.atan2(Math.sin(wind.a), Math.cos(wind.a)) * 180) / Math.PI)
  return (
    <HudCard className="floor-wind">
      <svg viewBox="0 0 48 48" style={{ rotate: `${degrees}deg` }} aria-hidden="true">
        <path d="M5 19h21V9l17 15-17 15V29H5z" />
      </svg>
      Vento
      <Meter
        label="Força do vento"
        value={Math.round(100 * windShare(wind))}
        max={100}
        tone="var(--toy-blue)"
        thin
      />
    </HudCard>
  )
}

function Board({ v, me, piso }: Props) {
  const { phase, ev, alive, surv, marked, prog } = piso
  const isDone = (id: string) =>
    phase === 'mark' ? marked.includes(id) : phase === 'pick' && ev === 'seq' && prog[id] >= wordCount(piso)
  return (
    <HudBoard>
      {Object.keys(surv)
        .sort((a, b) => surv[b] - surv[a])
        .map((id, at) => (
          <HudRow key={id} v={v} id={id} me={me} place={at + 1} out={!alive.includes(id)}>
            {isDone(id) && <Icon name="check" size={13} strokeWidth={4} />}
            <b>{surv[id]}</b>
          </HudRow>
        ))}
    </HudBoard>
  )
}
