import { memo } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { Blur, glowStops, Linear, Radial } from '#art/kit/gradients.tsx'
import { polar, polygonPath, seriesPath } from '#art/kit/paths.ts'
import { At, Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import { LOBBY_VIEW, LobbyStar } from './defs.tsx'
import { LobbyHorse } from './horse.tsx'

/** [left edge, height] of each building behind the racecourse. */
const BUILDINGS = [
  [0, 26],
  [34, 38],
  [62, 22],
  [96, 32],
  [252, 30],
  [278, 40],
] as const
const GROUND = 118

export const HorsesCardArt = memo(function HorsesCardArt() {
  return (
    <ArtSvg viewBox={LOBBY_VIEW} preserveAspectRatio="xMidYMid slice">
      <defs>
        <Linear
          id="apx-hr-sky"
          stops={[
            [0, '#2c1250'],
            [0.45, '#8a3a9a'],
            [1, '#ff9a4d'],
          ]}
        />
        <Radial id="apx-hr-sun" stops={glowStops('#fff0a8', 0.9, '#ffb347')} />
        <Linear id="apx-hr-track" stops={['#c97a3c', '#8a4a22']} />
        <Blur id="apx-hr-blur" by={3.5} />
      </defs>
      <g className="apx-p1">
        <Box w={300} h={GROUND + 2} fill="url(#apx-hr-sky)" />
        <Dot x={206} y={122} r={92} fill="url(#apx-hr-sun)" />
        <Dot x={206} y={122} r={44} fill="#ffe27a" />
        <g fill="#2b1338">
          <Box y={104} w={300} h={16} />
          {BUILDINGS.map(([x, h]) => (
            <Box key={x} x={x} y={GROUND - h} w={26} h={h} />
          ))}
          <Shape d="M120 108L140 96H178L192 108ZM4 94L14 86H30L38 94Z" />
        </g>
        <path
          fill="#ffd27a"
          d={BUILDINGS.map(([x, h]) =>
            seriesPath(
              6,
              (at) => `M${x + 4 + 7 * (at % 3)} ${GROUND - h + 5 + 9 * Math.floor(at / 3)}h4v4h-4z`,
            ),
          ).join('')}
        />
        <g color="#ffe9c9">
          <LobbyStar x={40} y={26} s={0.8} />
          <LobbyStar x={128} y={18} s={0.6} d={-0.8} />
          <LobbyStar x={264} y={32} s={0.8} d={-1.5} />
        </g>
      </g>
      <g className="apx-p2">
        <Box y={GROUND} w={300} h={94} fill="url(#apx-hr-track)" />
        <Line d="M0 146H300M0 172H300M0 198H300" stroke="#fff" sw={1.2} o={0.22} />
        <Box y={GROUND - 4} w={300} h={4} fill="#fffaf0" />
        <path fill="#fffaf0" d={seriesPath(6, (at) => `M${22 + 50 * at} ${GROUND - 4}h4v14h-4z`)} />
        <Box x={242} y={52} w={8} h={102} fill="#fffaf0" />
        <path
          fill="#19141d"
          d={seriesPath(12, (at) => `M${242 + 4 * (at % 2)} ${52 + 8.5 * at}h4v8.5h-4z`)}
        />
        <Dot x={246} y={49} r={6} fill="url(#apx-gold)" />
        <At x={64} y={134} scale={0.5}>
          <LobbyHorse
            coat="#59357c"
            coatDark="#3a2056"
            mane="#24123a"
            silk="#53bdf5"
            cap="#2563eb"
            delay={-0.1}
          />
        </At>
        <At x={104} y={146} scale={0.58}>
          <LobbyHorse
            coat="#8a5a34"
            coatDark="#5f3a1e"
            mane="#2f1a0d"
            silk="#35b85c"
            cap="#12803b"
            delay={-0.2}
          />
        </At>
        <g className="apx-dust" filter="url(#apx-hr-blur)" fill="#e9b98a" opacity={0.7}>
          <Oval x={26} y={156} rx={22} ry={8} />
          <Oval x={62} y={166} rx={20} ry={8} />
          <Oval x={8} y={170} rx={20} ry={9} />
        </g>
      </g>
      <g className="apx-p3">
        <Line
          className="apx-speed"
          d="M6 108H52M-4 128H34M14 186H66M0 150H24"
          stroke="#fff"
          sw={2.6}
          o={0.7}
        />
        <At x={186} y={134} scale={1.16}>
          <LobbyHorse coat="#b5602c" coatDark="#7d3c17" mane="#3b1a0a" silk="#ffd633" cap="#e0319a" />
        </At>
      </g>
    </ArtSvg>
  )
})

/** Three rows along the rim of the stands. */
const CROWD = Array.from({ length: 30 }, (_, at) => {
  const [x, y] = polar(1, 186 + 5.8 * at)
  const row = at % 3
  return {
    x: 150 + (150 - 9 * row) * x,
    y: 150 + (96 - 9 * row) * y,
    color: ['#ffd04a', '#ff7b7b', '#66c2ff', '#fffaf0', '#6fdc7a'][at % 5],
  }
})

const BALL_PATCH = polygonPath(Array.from({ length: 5 }, (_, at) => polar(5.6, 72 * at - 90)))
const BALL_SEAMS = Array.from({ length: 5 }, (_, at) => {
  const [x1, y1] = polar(5.6, 72 * at - 90)
  const [x2, y2] = polar(11, 72 * at - 90)
  return `M${x1.toFixed(1)} ${y1.toFixed(1)}L${x2.toFixed(1)} ${y2.toFixed(1)}`
}).join('')

export const SportsCardArt = memo(function SportsCardArt() {
  return (
    <ArtSvg viewBox={LOBBY_VIEW} preserveAspectRatio="xMidYMin slice">
      <defs>
        <Linear id="apx-sp-sky" stops={['#071a33', '#12426b']} />
        <Linear id="apx-sp-grass" stops={['#2fae57', '#14703a']} />
        <Linear
          id="apx-sp-cone"
          stops={[
            [0, '#eaf6ff', 0.55],
            [1, '#eaf6ff', 0],
          ]}
        />
      </defs>
      <Box w={300} h={210} fill="url(#apx-sp-sky)" />
      <Shape d="M-10 150C20 76 80 44 150 44S280 76 310 150Z" fill="#0c2440" />
      <Line d="M-10 150C20 76 80 44 150 44S280 76 310 150" stroke="#2b5f8c" sw={3} />
      {CROWD.map(({ x, y, color }) => (
        <Dot key={x} x={x} y={y} r={2.6} fill={color} />
      ))}
      {[52, 248].map((x) => (
        <g key={x}>
          <Shape
            d={`M${x - 14} 30L${x < 150 ? 0 : 160} 150H${x < 150 ? 140 : 300}L${x + 14} 30Z`}
            fill="url(#apx-sp-cone)"
          />
          <Line d={`M${x} 34V144`} stroke="#5c7691" sw={4} />
          <Box x={x - 18} y={14} w={36} h={20} r={4} fill="#33485f" />
          {[-10, 0, 10].map((dx) => (
            <g key={dx} fill="#fffde8">
              <Dot x={x + dx} y={20} r={3.4} />
              <Dot x={x + dx} y={28.5} r={3.4} />
            </g>
          ))}
        </g>
      ))}
      <Box y={140} w={300} h={70} fill="url(#apx-sp-grass)" />
      <path fill="#fff" opacity={0.07} d={seriesPath(4, (at) => `M${20 + 76 * at} 140h36v70h-36z`)} />
      <g stroke="#fff" fill="none" strokeWidth={2} opacity={0.7}>
        <path d="M0 141H300M150 141V210M0 156H34V194H0M300 156H266V194H300" />
        <ellipse cx={150} cy={170} rx={40} ry={18} />
      </g>
      <Box x={104} y={52} w={92} h={44} r={9} fill="#0b1220" stroke="#c9d6e6" sw={3} />
      <text x={150} y={84} fontSize={27} fontWeight={900} textAnchor="middle" fill="#ffe14d">
        2 x 1
      </text>
      <circle className="sp-card-live" cx={186} cy={62} r={4} fill="#ff3b4f" />
      <Oval x={150} y={150} rx={24} ry={5} fill="#000" o={0.35} />
      <At x={150} y={126} scale={2.2}>
        <g className="sp-card-ball">
          <Dot r={11} fill="#fff" stroke="#1b2430" sw={1.2} />
          <Shape d={BALL_PATCH} fill="#1b2430" />
          <Line d={BALL_SEAMS} stroke="#1b2430" sw={1.6} />
        </g>
      </At>
    </ArtSvg>
  )
})
