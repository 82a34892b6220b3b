/*
 * Draws the race's HUD: message, clocks, leaderboard, key hints and the user's own panel.
 * `RaceHud` lays these out by phase, by `solo` and by who is dead. The numbers come from two
 * sources: the view in `corre`, which covers all racers, and `run` in the HUD store, which holds
 * the user's own distance and speed. What changes with the clock alone is read through `useTimed`,
 * so that it moves on without a new view.
 */
import { Icon } from '#core/ui/controls/icon.tsx'
import { HudCard, HudChip, HudSpot } from '#core/ui/play/hud.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { KeyCap } from '#core/ui/play/pieces.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useTimed } from '#core/ui/play/time.ts'
import { RUNNER_POWERS, RUNNER_RULES, type RunnerPower } from '#shared/party/runner-rules.ts'
import type { PartyView } from '#shared/party/views.ts'
import type { CorreView } from '#shared/party/views/runner.ts'
import { partyNow } from '../../client.ts'
import type { HudProps } from '../../core/mode.ts'
import { msUntil, PartyClock, secondsUntil } from '../../hud/clock.tsx'
import { formatMinSec } from '../../hud/formats.ts'
import { HudBoard, HudRow, HudTop, KeyHint, PartyHud } from '../../hud/pieces.tsx'
import { displayNameOf } from '../../hud/players.ts'
import { usePartyHud } from '../../hud/store.ts'
import { RunnerPowerIcon } from './power-icon.tsx'
import './corre-hud.css'

const BEAT_MS = 200
const SOLO_HOT_S = 10
/**
 * The hints appear in the order of these entries.
 */
const KEYS = { D: 'acelera', A: 'freia', W: 'pula', S: 'rola', E: 'poder' }

interface Props {
  corre: CorreView
  me: string
}

/**
 * Gives the first living racer in the list, who is truly the last one only when the others are
 * out. Callers therefore use it while `solo` is set. With everyone dead it gives `undefined`.
 */
const lastRacer = ({ racers, dead }: CorreView) => racers.find((id) => !dead.includes(id))

/**
 * The order of the checks decides what is said: the phase comes before all else, and the user's
 * own crash before the news of who is left. Someone who crashed at 120 m with no `solo` on reads
 * "Você bateu em 120 m: agora é torcer!".
 */
function messageFor(corre: CorreView, me: string): string {
  if (corre.phase === 'ready') return 'Prepare-se!'
  if (corre.phase === 'over') return 'Fim da rodada!'
  const last = corre.solo ? lastRacer(corre) : undefined
  const onlyLeft = `Só sobrou ${last ? displayNameOf(last) : 'um'}!`
  if (corre.dead.includes(me))
    return `Você bateu em ${corre.dist[me] ?? 0}\u00a0m${last ? `. ${onlyLeft}` : ': agora é torcer!'}`
  if (!corre.solo) return corre.racers.includes(me) ? 'Pule, role e não pare!' : 'Assistindo a corrida'
  return last === me ? 'Só sobrou você! Corra o quanto aguentar' : onlyLeft
}

/**
 * The check stands outside `RaceHud`, whose hooks need `corre` and must run in the same order on
 * every render.
 */
export function CorreHud({ v, me }: HudProps) {
  return v.corre ? <RaceHud v={v} corre={v.corre} me={me} /> : null
}

function RaceHud({ v, corre, me }: Props & { v: PartyView }) {
  const { phase, solo } = corre
  const fade = usePartyHud((hud) => hud.fade)
  // Invincibility ends by the clock, so it is checked on a beat and not just when a view arrives.
  const isInvincible = useTimed(() => msUntil(corre.inv[me]) > 0, BEAT_MS)
  const isRacer = corre.racers.includes(me)
  const message = messageFor(corre, me)
  return (
    <PartyHud
      className={classes('runner-hud', `rn-${phase}`, isInvincible && 'is-inv')}
      overlay={fade > 0 && <div key={fade} className="runner-fade" />}
    >
      <HudTop
        message={<span className={classes(Boolean(solo) && 'is-loud')}>{message}</span>}
        messageKey={message}
        tone={solo ? 'var(--gold)' : undefined}
      >
        <HudChip>
          Rodada {corre.round} de {corre.rounds}
        </HudChip>
        {phase === 'ready' ? <PartyClock v={v} big /> : <RaceTime corre={corre} />}
        {phase === 'play' && Boolean(solo) && <SoloClock corre={corre} me={me} />}
      </HudTop>
      <HudSpot at="bottom-left">{isRacer && <Panel corre={corre} me={me} />}</HudSpot>
      <HudSpot at="top-right">
        <Leaderboard v={v} corre={corre} me={me} />
      </HudSpot>
      <HudSpot at="bottom-right">
        {isRacer && !corre.dead.includes(me) && (
          <HudCard className="runner-keys">
            {Object.entries(KEYS).map(([cap, action]) => (
              <KeyHint key={cap} cap={cap}>
                {action}
              </KeyHint>
            ))}
          </HudCard>
        )}
      </HudSpot>
    </PartyHud>
  )
}

function RaceTime({ corre: { phase, startAt } }: { corre: CorreView }) {
  const isRacing = phase === 'play'
  // Outside play the time is a fixed 0, so there is no beat to run.
  const time = useTimed(() => formatMinSec(isRacing ? partyNow() - startAt : 0), isRacing ? BEAT_MS : null)
  return <HudChip className="runner-time">{time}</HudChip>
}

function SoloClock({ corre, me }: Props) {
  // `solo` is the moment at which the last racer's time runs out, and the chip turns hot once 10
  // seconds or fewer are left.
  const seconds = useTimed(() => secondsUntil(corre.solo), BEAT_MS)
  const last = lastRacer(corre)
  return (
    <HudChip className="runner-solo" hot={seconds <= SOLO_HOT_S}>
      <span className="cut">{last === me ? 'Você' : last && displayNameOf(last)}</span>
      <b className="runner-time">{formatMinSec(seconds * 1000)}</b>
    </HudChip>
  )
}

function Leaderboard({ v, corre: { phase, racers, dead, dist, got, pts }, me }: Props & { v: PartyView }) {
  // With no run, or once the user is dead, this is 0 and the view's distance stands alone.
  const ownMetres = usePartyHud(({ run }) => (run && !dead.includes(me) ? run.d : 0))
  const isOver = phase === 'over'
  // The larger number wins for the user's own row: with 312 m in the store and 305 in the view it
  // shows 312, and does not drop back when an older figure arrives. Once the round is over, the
  // row shows what was got in it.
  const metres = (id: string) =>
    isOver ? (got[id] ?? 0) : Math.max(dist[id] ?? 0, id === me ? ownMetres : 0)
  // In the race, 500 points and 120 m rank as 620, ahead of 600 points and 10 m. When the round is
  // over the points alone decide, and the metres are only shown.
  const merit = (id: string) => (pts[id] ?? 0) + (isOver ? 0 : metres(id))
  return (
    <HudBoard className="runner-board">
      {racers
        .toSorted((a, b) => merit(b) - merit(a))
        .map((id, at) => {
          const out = dead.includes(id)
          return (
            <HudRow key={id} {...{ v, id, me, out }} place={at + 1}>
              <i className="runner-state" title={out ? 'Bateu' : 'Correndo'}>
                <Icon name={out ? 'x' : 'activity'} size={12} strokeWidth={3} />
              </i>
              <span className="runner-metres">{metres(id)} m</span>
              <b>{pts[id] ?? 0}</b>
            </HudRow>
          )
        })}
    </HudBoard>
  )
}

function Panel({ corre, me }: Props) {
  // Dropping the run at death makes the panel fall back to the view's distance and hides the
  // speed.
  const run = usePartyHud((hud) => (corre.dead.includes(me) ? null : hud.run))
  const held: RunnerPower | undefined = corre.held[me]
  return (
    <HudCard className="runner-panel">
      <div className="runner-distance">
        <b>{run?.d ?? corre.dist[me] ?? 0}</b>
        <span>metros</span>
        <small>{run && corre.phase === 'play' && `${run.v} m/s`}</small>
      </div>
      {held ? (
        <div className="runner-slot is-full" title={RUNNER_POWERS[held].desc}>
          <RunnerPowerIcon k={held} size={46} />
          <KeyCap>E</KeyCap>
          <span>{RUNNER_POWERS[held].name}</span>
        </div>
      ) : (
        <div className="runner-slot" title="Pegue um poder no caminho">
          <Icon name="sparkle" size={22} />
          <span>Sem poder</span>
        </div>
      )}
      <EffectBar power="boost" until={corre.boost[me]} total={RUNNER_RULES.BOOST_MS} />
      <EffectBar power="inv" until={corre.inv[me]} total={RUNNER_RULES.INV_MS} />
    </HudCard>
  )
}

function EffectBar({ power, until, total }: { power: RunnerPower; until?: number; total: number }) {
  // Capped at `total`, so the meter cannot overfill if the clocks differ a little. With no time
  // left the beat is `null`, and a render with a later `until` starts it again.
  const left = useTimed(() => Math.min(total, Math.round(msUntil(until))), msUntil(until) ? BEAT_MS : null)
  // At 0 the whole bar goes, so an effect that is not running takes no room in the panel.
  if (!left) return null
  const { name, color } = RUNNER_POWERS[power]
  return (
    <div className="runner-effect">
      <RunnerPowerIcon k={power} size={20} />
      <Meter label={name} value={left} max={total} tone={color} />
    </div>
  )
}
