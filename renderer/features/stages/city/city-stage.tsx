import { useEffect } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { Chip } from '#core/ui/play/facts.tsx'
import { Ring } from '#core/ui/play/ring-clock.tsx'
import { StageBody } from '#core/ui/play/stage.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useSecondsLeft, useTimed } from '#core/ui/play/time.ts'
import { useElementSize } from '#core/ui/play/use-element-size.ts'
import { openModal } from '#core/ui/store.ts'
import type { CityPhase, CityView } from '#shared/call-games/city-view.ts'
import { CITY_RULES } from '#shared/call-games/city.ts'
import { useMyId } from '../kit/players.tsx'
import { ClosedStage, StageFrame } from '../kit/stage-frame.tsx'
import { closeCity, useCity } from './client.ts'
import { CityNarrator } from './narrator.tsx'
import { CityScene } from './scene/city-scene.tsx'
import { CityEnd } from './screens/city-end.tsx'
import { CityLobby } from './screens/city-lobby.tsx'
import { RoleCard } from './screens/role-card.tsx'
import { CITY_CUES } from './sounds/cues.ts'
import { CitySquare } from './square/city-square.tsx'
import { DAWN, momentOf, ROLES, toldSoFar, VERDICT } from './timeline.ts'
import './city-stage.css'

const LEAVE_TITLE = 'Sai só você (no meio da partida, conta como fugir da cidade)'
const UNMEASURED = { width: 900, height: 560 }
const MOMENT_CHECK_MS = 50
const HOT_SECONDS = 10
const TICKING_SECONDS = 5

const SKIES: Record<CityPhase, string> = {
  lobby: 'day',
  roles: 'dusk',
  night: 'night',
  dawn: 'dawn',
  day: 'day',
  vote: 'dusk',
  verdict: 'dusk',
  end: 'day',
}

/** In other games the same button costs nothing. */
const askToFlee = () =>
  openModal({
    kind: 'confirm',
    title: 'Fugir da cidade?',
    body: 'Você sai da partida e não volta mais a ela: se entrar de novo, só assiste.',
    confirmLabel: 'Fugir',
    danger: true,
    onConfirm: closeCity,
  })

function skyOf({ phase, winner, verdict }: CityView, elapsed: number): string {
  const isExpelled = phase === 'verdict' && verdict?.out && elapsed >= VERDICT.told
  return isExpelled || (phase === 'end' && winner === 'killers') ? 'blood' : SKIES[phase]
}

/** The time since the phase began, as its last moment: the stage redraws at those alone, and rests after the last. */
function useElapsed(phase: CityPhase): number {
  const at = useCity((city) => city.at)
  const read = (now: number) => momentOf(phase, now - at)
  return useTimed(read, read(wallTime()) < momentOf(phase, Infinity) ? MOMENT_CHECK_MS : null)
}

export function CityStage() {
  const view = useCity((city) => city.v)
  return view ? <OpenStage held={view} /> : <ClosedStage mood="city">A Cidade Dorme foi fechada.</ClosedStage>
}

function OpenStage({ held }: { held: CityView }) {
  const [measure, size] = useElementSize(UNMEASURED)
  const elapsed = useElapsed(held.phase)
  const view = toldSoFar(held, elapsed)
  const { phase, day, dawn, players } = view
  const isShot =
    phase === 'dawn' && (dawn?.died || dawn?.saved) && elapsed >= DAWN.shot && elapsed < DAWN.calm
  const isRunning = phase !== 'lobby' && phase !== 'end'
  const living = players.filter((player) => player.alive)
  const me = useMyId()
  const flees = isRunning && living.some(({ id }) => id === me)
  return (
    <StageFrame
      mood="city"
      name="Cidade Dorme"
      icon="moon"
      floating
      className={classes('city-stage', isShot && 'is-shot')}
      phase={phase}
      leave={{ title: LEAVE_TITLE, run: flees ? askToFlee : closeCity }}
      picture={
        <div ref={measure} className="play-picture city-scene" data-sky={skyOf(view, elapsed)}>
          <CityScene />
        </div>
      }
      chips={
        isRunning &&
        phase !== 'roles' && (
          <Chip>
            {phase === 'night' ? 'Noite' : 'Dia'} {day} · {living.length} vivos
          </Chip>
        )
      }
      end={isRunning && <CityClock view={view} />}
    >
      {phase === 'lobby' ? (
        <CityLobby view={view} />
      ) : (
        <StageBody className="city-body">
          <CityNarrator key={`${phase} ${day}`} {...{ view, elapsed }} />
          {phase === 'end' && <CityEnd view={view} />}
          <CitySquare {...{ view, elapsed }} stage={size} />
          {phase === 'roles' && <RoleCard view={view} isTurned={elapsed >= ROLES.turned} />}
        </StageBody>
      )}
      {isShot && <div className="city-flash" />}
    </StageFrame>
  )
}

function CityClock({ view: { phase, config } }: { view: CityView }) {
  const deadline = useCity((city) => city.d)
  const left = useSecondsLeft(deadline)
  const isTicking = (phase === 'night' || phase === 'day' || phase === 'vote') && left <= TICKING_SECONDS
  useEffect(() => {
    if (isTicking && left > 0) CITY_CUES.tick()
  }, [isTicking, left])
  const totals: Partial<Record<CityPhase, number>> = {
    roles: CITY_RULES.ROLES_MS / 1000,
    night: CITY_RULES.NIGHT_MS / 1000,
    dawn: CITY_RULES.DAWN_MS / 1000,
    day: config.talk,
    vote: config.vote,
    verdict: CITY_RULES.VERDICT_MS / 1000,
  }
  return deadline ? <Ring left={left} total={totals[phase] ?? 0} hotAt={HOT_SECONDS} /> : null
}
