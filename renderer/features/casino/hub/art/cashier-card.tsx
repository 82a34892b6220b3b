/*
 * Draws the cashier's card: a barred window between curtains with a teller behind it and a counter
 * in front. The main picture stacks its parts from back to front, and two small pictures with the
 * same view box lie after it, one with a coin and one with a chip. Curtain and Teller use
 * gradients that the main picture or LobbyArtDefs defines, so they don't stand alone. The shared
 * chips and stars also need LobbyArtDefs in the document.
 */
import { memo, type ReactNode } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { glowStops, Linear, Radial } from '#art/kit/gradients.tsx'
import { fivePointStarPath, polar } from '#art/kit/paths.ts'
import { At, Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import { LOBBY_VIEW, LobbyChip, LobbyChipStack, lobbyChipStyle, LobbyCoinStack, LobbyStar } from './defs.tsx'

/**
 * The round top of the window: it spans x 96 to 204 at y 96, just as the paths of the window and
 * its frame do. Those are written out by hand and have to be changed along with it.
 */
const ARCH = { x: 150, y: 96, r: 54 }
const WINDOW = 'M96 152V96A54 54 0 0 1 204 96V152Z'

/**
 * Eleven bars fan out every 15 degrees from 195 to 345, leaving out 180 and 360, where the arch
 * meets its straight sides. They run from radius 30, where a small arc is drawn across their inner
 * ends, to the frame at 54.
 */
const BARS = Array.from({ length: 11 }, (_, at) => {
  const angle = 180 + 15 * (at + 1)
  const [x1, y1] = polar(30, angle, ARCH.x, ARCH.y)
  const [x2, y2] = polar(ARCH.r, angle, ARCH.x, ARCH.y)
  return `M${x1.toFixed(1)} ${y1.toFixed(1)}L${x2.toFixed(1)} ${y2.toFixed(1)}`
}).join('')

function Curtain() {
  // Drawn for the left side only. The caller mirrors it with a scale of -1 about x 300, so its
  // outer edge at 0 lands on 300 and its widest point at 74 on 226.
  return (
    <>
      <Shape d="M0 0H74C70 40 54 74 26 98C30 124 30 148 24 176H0Z" fill="url(#apx-ca-velvet)" />
      <Line
        d="M20 0C20 40 12 74 6 96M42 0C40 36 30 68 16 92M60 0C56 32 44 62 24 88M8 110V170M17 108V170"
        stroke="#5c0a1c"
        sw={2.5}
        o={0.6}
      />
      <Line d="M0 100C10 104 20 103 29 97" stroke="url(#apx-gold)" sw={6} />
      <Dot x={28} y={99} r={5} fill="url(#apx-gold)" />
    </>
  )
}

/** Seu Trocado, who keeps the cashier. */
function Teller() {
  // The figure is centred on x 150 in the card's own coordinates. The caller scales it by 0.9 and
  // shifts it by 15, and 150 × 0.9 + 15 is 150 again, so it stays in the middle of the window. A
  // new scale needs a new shift.
  const teal = '#12857b'
  const ink = '#08302e'
  // Ears come before the head and the hat after it, so each hides the edge of what it sits on. The
  // flat lower end of the body reaches below y 144, where the counter painted later covers it.
  return (
    <g className="apx-bob">
      <Shape d="M112 154C112 126 128 116 150 116S188 126 188 154Z" fill={teal} />
      <Oval x={150} y={146} rx={18} ry={20} fill="#ccfbf1" />
      <Shape d="M121 78L120 54L139 68ZM179 78L180 54L161 68Z" fill={teal} />
      <Shape d="M125 72L124 61L133 67ZM175 72L176 61L167 67Z" fill="#ff9db0" />
      <Oval x={150} y={92} rx={33} ry={28} fill={teal} />
      <Oval x={150} y={104} rx={17} ry={12} fill="#ccfbf1" />
      <Line d="M129 92C132 86 138 86 141 92M159 92C162 86 168 86 171 92" stroke={ink} sw={3.4} />
      <Oval x={127} y={101} rx={5} ry={3.4} fill="#ff8fa6" o={0.85} />
      <Oval x={173} y={101} rx={5} ry={3.4} fill="#ff8fa6" o={0.85} />
      <Shape d="M147 98H153L150 101Z" fill={ink} />
      <Line d="M143 103C145 107 149 107 150 103C151 107 155 107 157 103" stroke={ink} sw={2} />
      <Shape d="M150 121L134 113V130ZM150 121L166 113V130Z" fill="#e0303f" />
      <Dot x={150} y={121} r={4} fill="#a0142a" />
      <Shape d="M131 66V45C131 41 169 41 169 45V66Z" fill="#1b1522" />
      <Shape d="M130 58H170V66H130Z" fill="url(#apx-gold)" />
      <Oval x={150} y={67} rx={29} ry={4.6} fill="#1b1522" />
      <Shape d={fivePointStarPath(150, 62, 4.6)} fill="#fff3cf" />
    </g>
  )
}

/** A picture of its own over the other: the sheet then moves it without drawing anything again. */
function Passing({ className, children }: { className: string; children: ReactNode }) {
  // View box and cropping repeat those of the main picture, so in a box of the same size 150, 152
  // falls on the same spot in both: the middle of the dark slot in the counter. Changing either in
  // one place would pull the coin off the slot.
  return (
    <ArtSvg className={`apx-passing ${className}`} viewBox={LOBBY_VIEW} preserveAspectRatio="xMidYMin slice">
      <At x={150} y={152}>
        {children}
      </At>
    </ArtSvg>
  )
}

export const CashierCardArt = memo(function CashierCardArt() {
  // The teller is painted between the window's dark inside and its bars, which is what puts him
  // behind them. The eight lamps of the sign start their twinkle 0.18 s apart, the last after 1.26
  // s, so the light runs from left to right. The two passing pictures come last, after the counter
  // they appear on.
  return (
    <>
      <ArtSvg viewBox={LOBBY_VIEW} preserveAspectRatio="xMidYMin slice">
        <defs>
          <Radial id="apx-ca-glow" stops={glowStops('#ffdf80', 0.75)} />
          <Linear id="apx-ca-velvet" dir="right" stops={['#8c1029', '#d5263c', '#97142e']} />
          <Radial id="apx-ca-inside" cy={0.4} stops={['#a0567e', '#4a1f45']} />
          <Linear id="apx-ca-marble" stops={['#fffaf0', '#e5d6cd']} />
          <Linear id="apx-ca-wood" stops={['#8a4b20', '#562a0f']} />
        </defs>
        <g className="apx-p1">
          <Dot x={150} y={90} r={130} fill="url(#apx-ca-glow)" />
          <Curtain />
          <At x={300} scale={[-1, 1]}>
            <Curtain />
          </At>
          <g color="#fff3cf">
            <LobbyStar x={82} y={36} s={0.8} />
            <LobbyStar x={218} y={34} s={0.9} d={-0.7} />
            <LobbyStar x={70} y={84} s={0.7} d={-1.3} />
            <LobbyStar x={232} y={82} s={0.7} d={-1.9} />
          </g>
        </g>
        <g className="apx-p2">
          <Shape d={WINDOW} fill="url(#apx-ca-inside)" />
          <At x={15} y={17} scale={0.9}>
            <Teller />
          </At>
          <Line d={BARS} stroke="url(#apx-gold)" sw={1.6} />
          <Line d="M120 96A30 30 0 0 1 180 96" stroke="#ffd04a" sw={2.6} o={0.55} />
          <Line d="M96 152V96A54 54 0 0 1 204 96V152" stroke="#7a4a0c" sw={10} />
          <Line d="M96 152V96A54 54 0 0 1 204 96V152" stroke="url(#apx-gold)" sw={7} />
          {[84, 204].map((x) => (
            <g key={x}>
              <Box x={x} y={92} w={12} h={62} fill="url(#apx-gold)" stroke="#7a4a0c" sw={1} />
              <Box x={x - 3} y={86} w={18} h={8} r={2} fill="url(#apx-gold)" stroke="#7a4a0c" sw={1} />
            </g>
          ))}
          <Box x={112} y={8} w={76} h={28} r={8} fill="#22101c" stroke="url(#apx-gold)" sw={3} />
          {Array.from({ length: 8 }, (_, at) => (
            <circle
              key={at}
              className="apx-twinkle"
              cx={120 + 8.6 * at}
              cy={13}
              r={1.7}
              fill="#ffe9a8"
              style={{ animationDelay: `${at * 0.18}s` }}
            />
          ))}
          <text x={150} y={31} fontSize={15} fontWeight={900} textAnchor="middle" fill="#ffd04a">
            1 = 1
          </text>
        </g>
        <g className="apx-p3">
          <Box x={-4} y={160} w={308} h={54} fill="url(#apx-ca-wood)" />
          {[6, 80, 154, 228].map((x) => (
            <Box key={x} x={x} y={172} w={66} h={44} r={4} stroke="#3c1c08" sw={2.5} fill="#743c17" />
          ))}
          <Box x={-4} y={144} w={308} h={18} fill="url(#apx-ca-marble)" />
          <Box x={-4} y={161} w={308} h={4} fill="url(#apx-gold)" />
          <Box x={130} y={149} w={40} h={7} r={3.5} fill="#2b1230" stroke="url(#apx-gold)" sw={2.5} />
          <LobbyCoinStack x={34} y={150} n={5} />
          <LobbyCoinStack x={62} y={154} n={3} />
          <LobbyChipStack x={230} y={148} n={5} tone="red" />
          <LobbyChipStack x={272} y={148} n={7} tone="black" />
          <LobbyChipStack x={252} y={160} n={2} tone="gold" />
          <LobbyChip x={24} y={66} rot={-14} sx={0.7} sy={0.62} tone="gold" />
          <LobbyChip x={276} y={62} rot={12} sx={0.7} sy={0.62} tone="red" d={-1.1} />
        </g>
      </ArtSvg>
      <Passing className="apx-coin">
        <Oval rx={12} ry={5} fill="url(#apx-gold)" stroke="#8a5208" sw={1.2} />
      </Passing>
      <Passing className="apx-change">
        <At scale={[0.55, 0.4]}>
          <use href="#apx-chip" style={lobbyChipStyle('red')} />
        </At>
      </Passing>
    </>
  )
})
