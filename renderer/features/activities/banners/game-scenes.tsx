/*
 * Draws four game banners, mixing hand-placed shapes with parts computed from small tables and
 * counters. The computed parts (floor grid, coin stacks, letter tiles, lit windows) depend on
 * nothing but constants and indices, so a scene looks the same on each render. Gradients and
 * filters are declared inside the scene that uses them, under names from useNames. Markup order is
 * depth: ground and glows first, lettering near the end.
 */
import { SiteGameIcon } from '../site-games/site-game-icon.tsx'
import {
  BannerFrame,
  BannerSubtitle,
  BannerTitle,
  Glow,
  Gradient,
  Ground,
  Neon,
  Sparkle,
  times,
  useNames,
} from './frame.tsx'

const NEON = '#00f3ff'
const GOLD_EDGE = '#92400e'

/**
 * The 13 floor lines are 18 apart at y 112 and 74 apart at y 180, so they all aim at one point
 * near (160, 90); the gaps between the horizontal lines grow from 8 to 20 to match. The haze hides
 * the far end of that grid. It starts from the ground's lower colour, so change both together.
 */
export function VortilScene({ label }: { label: string }) {
  const { id, url } = useNames()
  // Letter spacing is also added after the last letter, which pulls centred text left by half of
  // it. Hence x is 161 for a spacing of 2 and 163 for a spacing of 6, instead of 160. The icon is
  // placed likewise: 129 plus half of 62 is 160.
  return (
    <BannerFrame label={label}>
      <Ground colors={['#060913', '#0b1026']} to={[0, 1]} />
      <Neon id={id('neon')} />
      <Gradient id={id('haze')} colors={['#0b1026', '#0b102600']} to={[0, 1]} />
      <g stroke={NEON} opacity="0.6">
        {times(13, (at) => (
          <path key={at} d={`M${160 + (at - 6) * 18} 112L${160 + (at - 6) * 74} 180`} />
        ))}
        {[119, 127, 138, 153, 173].map((y) => (
          <path key={y} d={`M0 ${y}h320`} />
        ))}
      </g>
      <rect y="110" width="320" height="56" fill={url('haze')} />
      <Glow cx={160} cy={78} r={125} color="#ff0080" opacity={0.5} />
      <g transform="translate(129 14)" filter={url('neon')}>
        <SiteGameIcon game="lobby" size={62} />
      </g>
      <BannerTitle
        x={161}
        y={113}
        text="VORTIL"
        size={38}
        fill="#c9fdff"
        stroke="#00a9c2"
        anchor="middle"
        spacing={2}
        filter={url('neon')}
      />
      <BannerSubtitle
        x={163}
        y={134}
        text="MINIJOGOS"
        fill="#ff7ab0"
        stroke="#060913"
        anchor="middle"
        spacing={6}
      />
    </BannerFrame>
  )
}

/**
 * Coins are painted from the bottom up, since each must cover most of the face of the one below
 * and leave its rim showing. Coin 0 sits at y 156 and each next one 9 higher, so five coins end at
 * 120. Odd coins shift 2 to the right to make the pile uneven. A count of 0 draws nothing.
 */
function CoinStack({ x, count }: { x: number; count: number }) {
  return times(count, (at) => (
    <g
      key={at}
      transform={`translate(${x + (at % 2) * 2} ${156 - at * 9})`}
      stroke={GOLD_EDGE}
      strokeWidth="1.5"
    >
      <path d="M-20 0v6a20 7 0 0 0 40 0V0z" fill="#eab308" />
      <ellipse rx="20" ry="7" fill="#fde047" />
      <ellipse rx="12" ry="3.6" fill="none" stroke="#ca8a04" />
    </g>
  ))
}

export function PoolScene({ label }: { label: string }) {
  const { id, url } = useNames()
  // The gold fill is set once on the cup's group, but a gradient is measured against the box of
  // each shape that inherits it, so every golden part gets the full run from light to dark. The
  // coin stacks follow the cup in order to stand in front of it. SVG text does not wrap, so the
  // title is two separate lines.
  return (
    <BannerFrame label={label}>
      <Ground colors={['#f59e0b', '#b45309', '#7c2d12']} />
      <Glow cx={238} cy={80} r={115} color="#ffe9a3" />
      <Gradient id={id('gold')} colors={['#fef9c3', '#fde047', '#d99a06']} to={[1, 0.3]} />
      <g transform="translate(238 36)" stroke={GOLD_EDGE} strokeWidth="2" fill={url('gold')}>
        <path d="M-30 10h-20c-2 28 10 38 28 40l-2-8c-12-2-18-10-18-24h12zM30 10h20c2 28-10 38-28 40l2-8c12-2 18-10 18-24H30z" />
        <path d="M-6 60h12q0 24 14 32h-40q14-8 14-32z" />
        <path d="M-33 2h66c0 40-10 64-33 64S-33 42-33 2z" />
        <rect x="-37" y="-4" width="74" height="9" rx="4.5" />
        <rect x="-28" y="92" width="56" height="20" rx="4" fill="#57351f" stroke="#3b2110" />
        <rect x="-14" y="98" width="28" height="8" rx="2" stroke="none" />
        <path d="M-22 14q1 22 9 34" fill="none" stroke="#fff" strokeWidth="4" opacity="0.8" />
      </g>
      <CoinStack x={184} count={5} />
      <CoinStack x={288} count={3} />
      <Sparkle x={172} y={34} size={13} />
      <Sparkle x={299} y={96} size={9} />
      <BannerTitle x={20} y={72} text="Aposta" size={38} />
      <BannerTitle x={20} y={106} text="da call" size={38} fill="#fde047" />
      <BannerSubtitle x={21} y={127} text="quem acertar leva o pote" size={12} />
    </BannerFrame>
  )
}

const MARK_COLORS: Record<string, string> = { g: '#22c55e', y: '#eab308', x: '#64748b' }
/**
 * Each guess goes with one mark per letter, written by hand as if the answer were TURMA. In CARTA
 * the last A is in place (g), so the first A finds none left and gets x; R is in place and T is
 * elsewhere in the word (y), giving xxgyg. A new word needs its marks worked out again.
 */
const GUESSES = [
  ['CARTA', 'xxgyg'],
  ['MURAL', 'yggyx'],
  ['TURMA', 'ggggg'],
]
/**
 * Side of a letter tile. Columns are 25 apart and rows 28. The dashed frame around the third row
 * has these sums written out: y is 2 * 28 - 3 = 53, the width 4 * 25 + 23 + 6 = 129 and the height
 * 23 + 6 = 29, so a new size means new numbers there.
 */
const TILE = 23

export function WordScene({ label }: { label: string }) {
  return (
    <BannerFrame label={label}>
      <Ground colors={['#0f766e', '#1e1b4b']} />
      <Glow cx={240} cy={90} r={120} color="#22c55e" opacity={0.45} />
      <g fill="#fff" opacity="0.07" fontSize="76" fontWeight="900">
        <text x="4 70 128 18 96" y="58 50 66 186 192" rotate="-12 8 -6 10 -10">
          AZRBQ
        </text>
      </g>
      <g
        transform="translate(190 32) rotate(6)"
        fontSize="15"
        fontWeight="900"
        textAnchor="middle"
        fill="#fff"
      >
        {times(20, (at) => {
          // Twenty cells make four rows of five. Cell 7 is row 1, column 2: the R of MURAL, marked
          // g.
          const [row, column] = [Math.floor(at / 5), at % 5]
          // The fourth row has no guess; the empty fallback leaves word and marks undefined, and
          // its tiles come out as blank outlines.
          const [word, marks] = GUESSES[row] ?? []
          return (
            <g key={at} transform={`translate(${column * (TILE + 2)} ${row * (TILE + 5)})`}>
              <rect
                width={TILE}
                height={TILE}
                rx="5"
                fill={marks ? MARK_COLORS[marks[column]] : '#ffffff14'}
                stroke={marks ? 'none' : '#ffffff66'}
              />
              <text x={TILE / 2} y="17">
                {word?.[column]}
              </text>
            </g>
          )
        })}
        <rect
          x="-3"
          y="53"
          width="129"
          height="29"
          rx="7"
          fill="none"
          stroke="#fde047"
          strokeWidth="2"
          strokeDasharray="5 4"
        />
      </g>
      <path d="M288 154l17 16" stroke="#fbbf24" strokeWidth="8" />
      <circle cx="275" cy="141" r="17" fill="#bae6fd55" stroke="#f8fafc" strokeWidth="4" />
      <path d="M265 139a10 10 0 0 1 8-8" fill="none" stroke="#fff" strokeWidth="2" />
      <BannerTitle x={12} y={92} text="Bramblo Letras" size={25} />
      <BannerSubtitle x={13} y={111} text="adivinhe a palavra da turma" size={12} />
    </BannerFrame>
  )
}

/**
 * Centres as x and y. Every third one, counted from the first, is drawn larger.
 */
const STARS = [
  [22, 20],
  [64, 38],
  [104, 14],
  [146, 32],
  [186, 12],
  [214, 36],
  [304, 84],
  [308, 14],
]
/** Left edge, width and height. */
const BUILDINGS = [
  [0, 50, 54],
  [53, 42, 66],
  [98, 58, 46],
  [159, 44, 68],
  [206, 60, 52],
  [269, 51, 76],
]

export function CityScene({ label }: { label: string }) {
  const { id, url } = useNames()
  return (
    <BannerFrame label={label}>
      <Ground colors={['#050816', '#1e2a5e', '#6b2f9c']} to={[0, 1]} />
      <Gradient id={id('steel')} colors={['#fff', '#94a3b8']} to={[1, 0]} />
      {STARS.map(([x, y], at) => (
        <Sparkle key={at} x={x} y={y} size={at % 3 ? 2.6 : 4} />
      ))}
      <Glow cx={272} cy={42} r={52} color="#fef3c7" opacity={0.4} />
      <path d="M276 19a23 23 0 1 0 19 33 19 19 0 0 1-19-33z" fill="#fef3c7" />
      {BUILDINGS.map(([left, width, height], building) => {
        // A window is 6 wide with a gap of 5, so a column takes 11. A building 50 wide gets
        // floor(44 / 11) = 4. One narrower than 17 gets none, and the division by columns below
        // then never runs.
        const columns = Math.floor((width - 6) / 11)
        return (
          <g key={left} transform={`translate(${left} ${180 - height})`}>
            <rect {...{ width, height }} fill={building % 2 ? '#0c1130' : '#080b20'} />
            {times(columns * Math.floor(height / 13), (at) => {
              const [row, column] = [Math.floor(at / columns), at % columns]
              // A fixed rule instead of chance, so the lights do not jump between renders. In
              // building 0 it lights column 0 of row 0, column 1 of row 1 and so on; each further
              // building shifts that diagonal by one.
              const isLit = (row * 3 + column + building) % 4 === 0
              // Centres the columns. The 5 gives back the gap that the last column does not need:
              // for a width of 50, (50 - 44 + 5) / 2 leaves 5.5 on both sides.
              const x = (width - columns * 11 + 5) / 2 + column * 11
              return (
                <rect
                  key={at}
                  x={x}
                  y={7 + row * 13}
                  width="6"
                  height="7"
                  rx="1"
                  fill={isLit ? '#fde047' : '#1e2650'}
                />
              )
            })}
          </g>
        )
      })}
      <g transform="translate(226 104) rotate(24)" stroke="#050816" strokeWidth="1.5">
        <path d="M-8 0v-38l8-18 8 18V0z" fill={url('steel')} />
        <path d="M0-46V-2" stroke="#64748b" strokeWidth="1" />
        <rect x="-4.5" y="4" width="9" height="24" rx="3" fill="#b91c1c" />
        <rect x="-17" y="-1" width="34" height="7" rx="3.5" fill="#fbbf24" />
        <circle cy="30" r="5.5" fill="#fbbf24" />
      </g>
      <Sparkle x={247} y={68} size={9} />
      <BannerTitle x={16} y={78} text="Cidade Dorme" />
      <BannerSubtitle x={17} y={98} text="quem é o assassino?" fill="#fca5a5" />
    </BannerFrame>
  )
}
