/*
 * Draws the lobby pictures of blackjack, roulette and mines, each a memoised component that takes
 * no props. Each stacks three layers, `apx-p1` at the back to `apx-p3` in front, and the order in
 * the markup decides what covers what. The two table games share the felt edge, while wheel
 * pockets and mine tiles come from geometry computed at load or on render. Chips, stars, gems and
 * the gold gradient are references to ids that LobbyArtDefs draws, so that component has to be in
 * the same document.
 */
import { memo } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { glowStops, Linear, Radial } from '#art/kit/gradients.tsx'
import { polar } from '#art/kit/paths.ts'
import { At, Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import {
  LOBBY_VIEW,
  LobbyChip,
  LobbyChipStack,
  lobbyChipStyle,
  LobbyPlayingCard,
  LobbyStar,
  wedgePath,
} from './defs.tsx'

interface FeltProps {
  /** The cloth, lit at its edge. */
  from: string
  to: string
  /**
   * Names the gradient in the whole document, so two tables shown together need different ids or
   * one would take the other's colours.
   */
  id: string
}

/** The rounded edge of a table across the bottom. */
function Felt({ from, to, id }: FeltProps) {
  // The closed shape and the strokes follow the same curve, so a change to one needs the others.
  // The gold line is thinner than the brown one and lies 1 to 2 higher, which leaves a dark rim
  // mostly below it. The ends at x -20 and 320 and y 216 fall outside the view box and are
  // cropped.
  return (
    <>
      <Linear id={id} stops={[from, to]} />
      <Shape d="M-20 216C-10 160 70 136 150 136S310 160 320 216Z" fill={`url(#${id})`} />
      <Line d="M-20 216C-10 160 70 136 150 136S310 160 320 216" stroke="#7a4a0c" sw={8} />
      <Line d="M-20 214C-10 159 70 135 150 135S310 159 320 214" stroke="url(#apx-gold)" sw={4.5} />
      <Line
        d="M2 216C14 172 80 150 150 150S286 172 298 216"
        stroke="#ffd04a"
        sw={1.5}
        strokeDasharray="6 5"
        o={0.8}
      />
    </>
  )
}

export const BlackjackCardArt = memo(function BlackjackCardArt() {
  // The card sheen defined here is what LobbyPlayingCard fills itself with, so a card drawn
  // elsewhere still depends on this definition being in the document.
  return (
    <ArtSvg viewBox={LOBBY_VIEW} preserveAspectRatio="xMidYMid slice">
      <defs>
        <Radial id="apx-bj-glow" stops={glowStops('#5dffa0', 0.6)} />
        <Linear
          id="apx-card-sheen"
          dir="diagonal"
          stops={[
            [0, '#fff', 0.7],
            [0.45, '#fff', 0],
            [1, '#8a6a4a', 0.22],
          ]}
        />
      </defs>
      <g className="apx-p1">
        <Oval x={150} y={74} rx={150} ry={96} fill="url(#apx-bj-glow)" />
        <Felt id="apx-bj-felt" from="#18935a" to="#0a5233" />
        <Line d="M70 130C110 116 190 116 230 130" stroke="#ffd04a" sw={1.5} o={0.3} />
      </g>
      <g color="#ffe27a">
        <LobbyStar x={38} y={28} s={1.1} />
        <LobbyStar x={268} y={76} s={0.8} d={-0.6} />
        <LobbyStar x={124} y={18} s={0.7} d={-1.2} />
        <LobbyStar x={244} y={22} s={1} d={-1.8} />
      </g>
      <g className="apx-p2">
        <g className="apx-bob">
          <At x={123} y={82} turn={-15}>
            <LobbyPlayingCard rank="A" suit="♠" />
          </At>
          <At x={173} y={82} turn={11}>
            <LobbyPlayingCard rank="K" suit="♥" red />
          </At>
        </g>
      </g>
      <g className="apx-p3">
        <LobbyChip x={52} y={70} rot={-18} sy={0.82} tone="gold" />
        <LobbyChip x={250} y={48} rot={16} sx={0.8} sy={0.7} tone="gold" d={-1.2} />
        <LobbyChip x={26} y={118} rot={12} sx={0.85} sy={0.7} tone="red" d={-0.6} />
        <LobbyChip x={278} y={112} rot={-14} sx={0.85} sy={0.72} tone="black" d={-1.8} />
        <LobbyChipStack x={46} y={178} n={4} tone="gold" />
        <LobbyChipStack x={258} y={180} n={3} tone="red" />
        <LobbyChipStack x={150} y={190} n={2} tone="black" />
        <At x={219} y={122} turn={-9} scale={1.25}>
          <Dot y={4} r={20} fill="#0d0a12" />
          <use href="#apx-chip" style={lobbyChipStyle('black')} />
          <text className="apx-card" y={7} fontSize={21} textAnchor="middle" fill="url(#apx-gold)">
            {'♠\uFE0E'}
          </text>
        </At>
      </g>
    </ArtSvg>
  )
})

/**
 * One green pocket and 36 that alternate, each about 9.73 degrees wide.
 */
const POCKETS = 37
/**
 * Joins all the pockets that pass the test into one path, so each colour needs a single element.
 * Taking off 90 degrees starts pocket 0 at the top, from -90 to about -80.3. The wedges reach the
 * centre, and the hub of radius 50 painted later covers all but the ring from 50 to 72.
 */
const pocketsOf = (color: (at: number) => boolean) =>
  Array.from({ length: POCKETS }, (_, at) => at)
    .filter(color)
    .map((at) => wedgePath(0, 0, 72, (360 * at) / POCKETS - 90, (360 * (at + 1)) / POCKETS - 90))
    .join('')
/**
 * A line at the starting angle of each pocket, across the visible ring only. The angle must stay
 * the same expression as in pocketsOf, or the lines leave the edges between colours.
 */
const DIVIDERS = Array.from({ length: POCKETS }, (_, at) => {
  const angle = (360 * at) / POCKETS - 90
  const [x1, y1] = polar(50, angle)
  const [x2, y2] = polar(72, angle)
  return `M${x1.toFixed(1)} ${y1.toFixed(1)}L${x2.toFixed(1)} ${y2.toFixed(1)}`
}).join('')

export const RouletteCardArt = memo(function RouletteCardArt() {
  // The wheel is drawn with true circles and flattened by the scale of 0.92 by 0.74 around it.
  // Whatever turns inside that group therefore keeps the tilted outline. Colours go by position
  // and not by the number on a real wheel: odd positions are red, even ones black, and 36 meets
  // the green 0, so no two neighbours match. The ball sits about 74 from the centre, between the
  // pockets at 72 and the rim at 81.
  return (
    <ArtSvg viewBox={LOBBY_VIEW} preserveAspectRatio="xMidYMid slice">
      <defs>
        <Radial id="apx-rl-glow" stops={glowStops('#ffd04a', 0.6)} />
        <Linear id="apx-rl-wood" dir="diagonal" stops={['#b4682a', '#7a3d14', '#4a210a']} />
      </defs>
      <g className="apx-p1">
        <Oval x={150} y={86} rx={150} ry={100} fill="url(#apx-rl-glow)" />
        <Felt id="apx-rl-felt" from="#a51d35" to="#5c0d1f" />
        <g color="#ffe27a">
          <LobbyStar x={32} y={62} s={0.8} />
          <LobbyStar x={216} y={16} s={0.7} d={-0.8} />
          <LobbyStar x={276} y={78} s={1} d={-1.5} />
        </g>
      </g>
      <g className="apx-p2">
        <Oval x={150} y={106} rx={89} ry={68} fill="#000" o={0.35} />
        <At x={150} y={92} scale={[0.92, 0.74]}>
          <Dot r={98} fill="url(#apx-gold)" />
          <Dot r={94.5} fill="url(#apx-rl-wood)" />
          <Dot r={83} fill="url(#apx-gold)" />
          <Dot r={81} fill="#24130c" />
          <g className="apx-wheel">
            <path d={pocketsOf((at) => at === 0)} fill="#1c9a4b" />
            <path d={pocketsOf((at) => at % 2 === 1)} fill="#d5263c" />
            <path d={pocketsOf((at) => at > 0 && at % 2 === 0)} fill="#19141d" />
            <Line d={DIVIDERS} stroke="#ffd04a" sw={1.1} />
            <Dot r={50} fill="url(#apx-gold)" />
            <Dot r={47.5} fill="url(#apx-rl-wood)" />
            <Dot r={27} fill="#2a140a" stroke="#c88a24" sw={1.5} />
            <Line d="M-33 0H33M0 -33V33" stroke="url(#apx-gold)" sw={5.5} />
            <Line d="M-33 0.01L33 0M0.01 -33L0 33" stroke="#ffd45e" sw={4.5} />
            {[0, 90, 180, 270].map((angle) => {
              // Radius 34 puts the four knobs at the tips of the cross, whose arms are 33 long.
              const [x, y] = polar(34, angle)
              return <Dot key={angle} x={x} y={y} r={5.2} fill="url(#apx-gold)" stroke="#8a5208" sw={1} />
            })}
            <Dot r={11} fill="url(#apx-gold)" stroke="#8a5208" sw={1.2} />
          </g>
          <g className="apx-ball-orbit">
            <Dot x={52.3} y={-52.3} r={7.5} fill="#fff" o={0.35} />
            <Dot x={52.3} y={-52.3} r={5} fill="#fff" />
          </g>
          <Shape d="M-80 -16A82 82 0 0 1 -8 -81L-14 -50A52 52 0 0 0 -50 -10Z" fill="#fff" o={0.14} />
        </At>
      </g>
      <g className="apx-p3">
        <LobbyChip x={42} y={30} rot={-16} sy={0.8} tone="gold" />
        <LobbyChip x={264} y={36} rot={14} sx={0.9} sy={0.72} tone="red" d={-0.9} />
        <LobbyChip x={22} y={112} rot={10} sx={0.8} sy={0.66} tone="black" d={-1.6} />
        <LobbyChipStack x={44} y={182} n={4} tone="gold" />
        <LobbyChipStack x={260} y={182} n={3} tone="red" />
        <LobbyChipStack x={214} y={192} n={2} tone="black" />
      </g>
    </ArtSvg>
  )
})

/**
 * Five columns by four rows at a pitch of 60, so tiles of 52 have gaps of 8. Tile 7 is in column
 * 2, row 1, at 124, 64. The last row starts at 184 and runs out of the 210 high view.
 */
const TILES = Array.from({ length: 20 }, (_, at) => ({
  x: 4 + 60 * (at % 5),
  y: 4 + 60 * Math.floor(at / 5),
}))

function Tile({ x, y, face, light }: { x: number; y: number; face: string; light: string }) {
  // The dark box 4 lower shows as the tile's thickness, so a tile takes up 56 in height, and the
  // light strip on top reads as a shine.
  return (
    <>
      <Box x={x} y={y + 4} w={52} h={52} r={11} fill="#07142e" />
      <Box x={x} y={y} w={52} h={52} r={11} fill={face} />
      <Box x={x + 3} y={y + 3} w={46} h={22} r={9} fill={light} />
    </>
  )
}

/**
 * Centres, not corners. Taking off 26, half a tile, must land on the grid so that the closed tile
 * beneath is covered: 270, 150 becomes 244, 124, which is column 4, row 2.
 */
const OPEN_TILES = [
  [30, 30],
  [30, 150],
  [270, 150],
] as const

export const MinesCardArt = memo(function MinesCardArt() {
  // The shade lies over the closed tiles but under the open ones, which are painted later and keep
  // their full brightness. Cropping keeps the top edge here, so a wide card loses the lower rows
  // first and not the bomb in the upper corner.
  return (
    <ArtSvg viewBox={LOBBY_VIEW} preserveAspectRatio="xMidYMin slice">
      <defs>
        <Radial
          id="apx-mn-shade"
          r={0.7}
          stops={[
            [0.35, '#050d24', 0],
            [1, '#050d24', 0.75],
          ]}
        />
        <Radial id="apx-mn-glow" stops={glowStops('#4fe3ff', 0.75)} />
      </defs>
      <g className="apx-p1">
        <Box w={300} h={210} fill="#0c1f45" />
        {TILES.map(({ x, y }) => (
          <Tile key={`${x} ${y}`} x={x} y={y} face="#1b3c7d" light="#23509f" />
        ))}
        <Box w={300} h={210} fill="url(#apx-mn-shade)" />
      </g>
      <g className="apx-p2">
        {OPEN_TILES.map(([x, y]) => (
          <g key={`${x} ${y}`}>
            <Tile x={x - 26} y={y - 26} face="#2f74cf" light="#4a92ea" />
            <At x={x} y={y - 1} scale={0.62}>
              <use href="#apx-gem" />
            </At>
          </g>
        ))}
        <Tile x={244} y={4} face="#6c2a9c" light="#8a45bb" />
        <Line d="M273 23C276 15 281 17 284 12" stroke="#e8c98c" sw={2.6} />
        <Box x={268} y={18} w={8} h={7} r={1.5} fill="#4b4455" turn={14} />
        <Dot x={267} y={35} r={14} fill="#17121d" />
        <Oval x={262} y={29} rx={4.5} ry={3} turn={-35} fill="#fff" o={0.5} />
        <g className="apx-spark" color="#ffe14d">
          <At x={285} y={10}>
            <use href="#apx-star" />
            <Dot r={2.2} fill="#fff" />
          </At>
        </g>
      </g>
      <g className="apx-p3">
        <Dot x={150} y={84} r={96} fill="url(#apx-mn-glow)" />
        <g className="apx-bob apx-bob-gem">
          <At x={150} y={82} scale={2.05}>
            <use href="#apx-gem" />
          </At>
        </g>
        <g color="#d8f6ff">
          <LobbyStar x={92} y={48} s={1} />
          <LobbyStar x={214} y={62} s={1.2} d={-0.7} />
          <LobbyStar x={106} y={126} s={0.8} d={-1.3} />
          <LobbyStar x={196} y={22} s={0.7} d={-1.9} />
        </g>
      </g>
    </ArtSvg>
  )
})
