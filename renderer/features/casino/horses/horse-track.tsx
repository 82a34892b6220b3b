import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { At, Dot } from '#art/kit/shapes.tsx'
import { createFrameLoop, wallTime } from '#core/graphics/frames.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { HORSES, RUNNERS } from '#shared/casino/horses.ts'
import type { HorsesRound } from '#shared/casino/records.ts'
import { useBets } from '../store.ts'
import { HorseFigure } from './horse-figure.tsx'
import { raceCurves, raceProgress, standings } from './race.ts'
import { RaceTrackBackdrop } from './race-track-backdrop.tsx'
import { useMyHorses } from './use-my-horses.ts'
import './race-track.css'

const VIEW = '0 0 1200 560'
const LANES = Array.from({ length: RUNNERS }, (_, lane) => lane)
/** By then a horse past the line has come to a stop. */
const COAST_S = 8

const laneY = (lane: number): number => 326 + 40 * lane
const placeAt = (lane: number, progress: number): string =>
  `translate(${(100 + 944 * progress).toFixed(1)} ${laneY(lane)}) scale(0.55)`

export function HorseTrack({ table }: { table: HorsesRound }) {
  const { info, phase, result, runStartedAt } = table
  const horses = useRef<(SVGGElement | null)[]>([])
  const [order, setOrder] = useState(LANES)
  const [isGalloping, setGalloping] = useState(false)
  const isOn = (phase === 'running' || phase === 'result') && result !== null
  // Every record of the table brings the same result anew.
  const resultKey = isOn ? JSON.stringify(result) : null
  const curves = useMemo(() => {
    if (!resultKey) return null
    const { seed, order: lanes } = JSON.parse(resultKey) as NonNullable<typeof result>
    return raceCurves(seed, lanes)
  }, [resultKey])
  const secondsRun = useEffectEvent(() =>
    runStartedAt ? (wallTime() + useBets.getState().offset - runStartedAt) / 1000 : 0,
  )

  useEffect(() => {
    const shown = LANES.map(() => 0)
    const draw = () =>
      shown.forEach((progress, lane) =>
        horses.current[lane]?.setAttribute('transform', placeAt(lane, progress)),
      )
    draw()
    if (!curves) return
    const end = Math.max(...curves.map(({ finish }) => finish))
    let told = { order: '', gallops: false }
    const frames = createFrameLoop(() => {
      const seconds = secondsRun()
      // A clock that is set right meanwhile must not pull them back.
      curves.forEach((curve, lane) => (shown[lane] = Math.max(shown[lane], raceProgress(curve, seconds))))
      draw()
      // React would look at the whole track again only to find that nothing is new.
      const now = standings(shown)
      if (now.join() !== told.order) setOrder(now)
      const gallops = seconds < end
      if (gallops !== told.gallops) setGalloping(gallops)
      told = { order: now.join(), gallops }
      if (seconds > end + COAST_S) frames.stop()
    })
    frames.start()
    return () => {
      frames.stop()
      setGalloping(false)
    }
  }, [curves])

  return (
    <div className="race-track">
      <div className="race-picture" role="img" aria-label="Pista de corrida">
        <ArtSvg viewBox={VIEW}>
          <RaceTrackBackdrop />
        </ArtSvg>
        <ArtSvg viewBox={VIEW} className={classes(isGalloping && 'is-running')}>
          {info.runners.map(({ lane, horse }) => (
            <At key={lane} x={34} y={laneY(lane) - 14}>
              <Dot r={12} fill={HORSES[horse].silk} stroke="#fff" sw={2.5} />
              <text className="race-lane" y={5}>
                {lane + 1}
              </text>
            </At>
          ))}
          {info.runners.map(({ lane, horse }) => (
            <g
              key={lane}
              ref={(element) => void (horses.current[lane] = element)}
              transform={placeAt(lane, 0)}
              style={cssVars({ lag: `${-0.11 * lane}s` })}
            >
              <HorseFigure look={HORSES[horse]} num={lane + 1} />
            </g>
          ))}
        </ArtSvg>
      </div>
      {isOn && <Standings table={table} order={order} />}
    </div>
  )
}

function Standings({ table, order }: { table: HorsesRound; order: readonly number[] }) {
  const mine = useMyHorses(table)
  return (
    <ol className="race-standings" aria-label="Classificação">
      {order.map((lane, place) => {
        const { silk, name } = HORSES[table.info.runners[lane].horse]
        return (
          <li key={lane}>
            <b>{place + 1}º</b>
            <i style={cssVars({ tone: silk })} />
            <span className="cut">{name}</span>
            {mine.has(lane) && <Icon name="sparkle" size={13} />}
          </li>
        )
      })}
    </ol>
  )
}
