import { memo, type ReactNode, useId } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { Linear, url } from '#art/kit/gradients.tsx'
import { seriesPath } from '#art/kit/paths.ts'
import { each, times } from '#art/kit/series.tsx'
import { Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import type { Sport } from '#shared/casino/sports.ts'

const Backdrop = ({ children }: { children: ReactNode }) => (
  <ArtSvg className="league-art" viewBox="0 0 800 260" preserveAspectRatio="xMidYMid slice">
    {children}
  </ArtSvg>
)

const CROWD = ['#ffd04a', '#ff7b7b', '#66c2ff', '#fffaf0', '#6fdc7a']

/** A stadium at night. */
function FootballArt() {
  const id = useId()
  const [sky, cone, grass] = ['sky', 'cone', 'grass'].map((name) => `${id}${name}`)
  return (
    <Backdrop>
      <Linear id={sky} stops={['#071226', '#12365c']} />
      <Linear id={grass} stops={['#1f8a46', '#0d5a2b']} />
      <Linear
        id={cone}
        stops={[
          [0, '#e8f5ff', 0.4],
          [1, '#e8f5ff', 0],
        ]}
      />
      <Box w={800} h={260} fill={url(sky)} />
      <Shape d="M0 200V128C200 66 600 66 800 128V200Z" fill="#0a1e36" />
      <Line d="M0 128C200 66 600 66 800 128" stroke="#2d5a86" sw={3} />
      {times(60, (at) => {
        const t = (at + 0.5) / 60
        const rim = 128 - 4 * 46.5 * t * (1 - t)
        return <Dot x={800 * t} y={rim + 14 + 13 * (at % 3)} r={3} fill={CROWD[at % CROWD.length]} o={0.75} />
      })}
      {each([120, 680], (x) => (
        <g className="sports-lamps">
          <Shape d={`M${x - 26} 34L${x - 130} 230H${x + 130}L${x + 26} 34Z`} fill={url(cone)} />
          <Line d={`M${x} 44V190`} stroke="#4b6680" sw={5} />
          <Box x={x - 30} y={14} w={60} h={30} r={5} fill="#2b4058" />
          {times(8, (at) => (
            <Dot x={x - 21 + 14 * (at % 4)} y={22 + 14 * Math.floor(at / 4)} r={4.6} fill="#fffde8" />
          ))}
        </g>
      ))}
      <Box y={196} w={800} h={64} fill={url(grass)} />
      <path fill="#fff" opacity={0.05} d={seriesPath(7, (at) => `M${20 + 116 * at} 196h58v64h-58z`)} />
      <g fill="none" stroke="#fff" strokeWidth={2.5} opacity={0.6}>
        <path d="M0 197H800M400 196V260M0 212H96V260M800 212H704V260" />
        <ellipse cx={400} cy={240} rx={74} ry={24} />
      </g>
    </Backdrop>
  )
}

/** An arena with a single spotlight. */
function BasketballArt() {
  const id = useId()
  const [sky, cone, floor] = ['sky', 'cone', 'floor'].map((name) => `${id}${name}`)
  return (
    <Backdrop>
      <Linear id={sky} stops={['#1c0f0a', '#40210f']} />
      <Linear id={floor} stops={['#c07a3a', '#8a4f20']} />
      <Linear
        id={cone}
        stops={[
          [0, '#ffe9c2', 0.5],
          [1, '#ffe9c2', 0],
        ]}
      />
      <Box w={800} h={260} fill={url(sky)} />
      <path fill="#5a3018" d={seriesPath(40, (at) => `M${6 + 20 * at} ${150 + 8 * (at % 2)}h11v14h-11z`)} />
      <g className="sports-lamps">
        <Shape d="M370 0L170 240H630L430 0Z" fill={url(cone)} />
        <Box x={364} w={72} h={10} r={3} fill="#fff3d6" />
      </g>
      <Box y={190} w={800} h={70} fill={url(floor)} />
      <path
        stroke="#7a4318"
        strokeWidth={1}
        opacity={0.5}
        d={seriesPath(20, (at) => `M${40 * at} 190V260`)}
      />
      <g fill="none" stroke="#fff4e0" strokeWidth={3} opacity={0.8}>
        <path d="M0 191H800M400 190V260M0 204C170 204 190 250 190 260M800 204C630 204 610 250 610 260" />
        <ellipse cx={400} cy={230} rx={62} ry={20} />
      </g>
      {each([70, 730], (x) => (
        <>
          <Line d={`M${x < 400 ? 20 : 780} 206V96H${x}`} stroke="#6b7686" sw={6} />
          <Box x={x - 30} y={70} w={60} h={42} r={3} fill="#f4f7fb" o={0.92} stroke="#d94f2b" sw={3} />
          <Box x={x - 12} y={86} w={24} h={18} stroke="#d94f2b" sw={2.5} />
          <Oval x={x} y={116} rx={17} ry={5} stroke="#ff6a2b" sw={4} />
          <Line
            d={`M${x - 15} 118L${x - 8} 142M${x + 15} 118L${x + 8} 142M${x - 5} 120V143M${x + 5} 120V143`}
            stroke="#fff"
            sw={1.5}
            o={0.8}
          />
        </>
      ))}
    </Backdrop>
  )
}

/** A circuit at night, a moment before the start. */
function RaceArt() {
  const id = useId()
  const [sky, road] = ['sky', 'road'].map((name) => `${id}${name}`)
  return (
    <Backdrop>
      <Linear id={sky} stops={['#0d0b1e', '#33163a', '#5b2340']} />
      <Linear id={road} stops={['#3b3d4c', '#1e1f2a']} />
      <Box w={800} h={260} fill={url(sky)} />
      <path
        fill="#1a1230"
        d={seriesPath(16, (at) => `M${50 * at} 170V${120 - 9 * ((at * 5) % 7)}h42V170z`)}
      />
      <path
        fill="#ffd98a"
        opacity={0.6}
        d={seriesPath(32, (at) => `M${12 + 25 * at} ${128 + 8 * ((at * 3) % 4)}h5v5h-5z`)}
      />
      <Box y={166} w={800} h={94} fill="#17301f" />
      <Shape d="M0 260V214C220 206 430 196 800 92V156C620 214 480 240 400 260Z" fill={url(road)} />
      <Line d="M0 214C220 206 430 196 800 92" stroke="#fff" sw={8} strokeLinecap="butt" />
      <Line
        d="M0 214C220 206 430 196 800 92"
        stroke="#e0273e"
        sw={8}
        strokeDasharray="22 22"
        strokeLinecap="butt"
      />
      <Line d="M130 260C360 244 560 206 800 124" stroke="#fff" sw={2.5} strokeDasharray="26 20" o={0.35} />
      <g transform="translate(596 22) skewX(-14)">
        <Box w={150} h={50} fill="#f4f4f6" />
        <path
          fill="#17171f"
          d={seriesPath(24, (at) =>
            at % 2 === Math.floor(at / 8) % 2
              ? `M${18.75 * (at % 8)} ${16.67 * Math.floor(at / 8)}h18.75v16.67h-18.75z`
              : '',
          )}
        />
      </g>
      <Box x={302} y={26} w={196} h={36} r={8} fill="#0c0c14" />
      <g className="sports-lamps">
        {times(5, (at) => (
          <Dot x={328 + 36 * at} y={44} r={12} fill="#ff3346" o={0.35 + 0.13 * at} />
        ))}
      </g>
    </Backdrop>
  )
}

/** Drawn once, whatever happens on the screen around it. */
export const LeagueArt = memo(function LeagueArt({ s }: { s: Sport }) {
  if (s === 'basquete') return <BasketballArt />
  return s === 'f1' ? <RaceArt /> : <FootballArt />
})
