/*
 * Supplies the fittings of the hall as separate pieces, placed by coordinates in a picture 480
 * wide. The pieces sort their shapes into Still and Lively, so that a picture limited to one pass
 * can take just its part. Shaded fills come by name from useBankPaint, and many repeated marks are
 * joined into one path by seriesPath. Within a piece later shapes cover earlier ones, so shadows
 * and frames come before what lies on them.
 */
import { AnimTransform, Fade, Turning } from '#art/kit/motion.tsx'
import { path, polar, seriesPath } from '#art/kit/paths.ts'
import { BothSides, each, times } from '#art/kit/series.tsx'
import { At, Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import { url } from '#art/kit/gradients.tsx'
import { useId } from 'react'
import { Lively, Still, useBankPaint } from './paints.tsx'
import { BankCandleGlow, BankSparkle } from './treasures.tsx'

const rect = (x: number, y: number, w: number, h: number) => path`M${x} ${y}h${w}v${h}h${-w}Z`
/**
 * The point is the centre, and w and h are half the width and height: 3.4 and 5 give a diamond of
 * 6.8 by 10.
 */
const diamond = (x: number, y: number, w: number, h: number) =>
  path`M${x} ${y - h}L${x + w} ${y}L${x} ${y + h}L${x - w} ${y}Z`

/**
 * Panels 40 wide stand 44 apart, so the last runs from 440 to 480 and ends flush with the picture.
 */
const PANELS = 11
const WAINSCOT = 12
const DENTILS = 60

/**
 * The dark box goes down first, and its colour is what shows in the gaps of 4 between the panels.
 * Its height of 176 is where the floor begins, so the two must change together.
 */
export function BankWall() {
  const paint = useBankPaint()
  return (
    <Still>
      <Box w={480} h={176} fill="#2e160c" />
      {times(PANELS, (at) => (
        <Box x={44 * at} y={16} w={40} h={112} fill={paint('wood')} />
      ))}
      <Line
        d={seriesPath(PANELS, (at) => rect(44 * at + 5, 22, 30, 98))}
        stroke="#d79f3c"
        sw={0.8}
        o={0.75}
      />
      <Line
        d={seriesPath(PANELS, (at) => {
          const x = 44 * at
          return path`M${x + 11} 28C${x + 13} 60 ${x + 9} 84 ${x + 11} 114M${x + 20} 28C${x + 18} 50 ${x + 23} 90 ${x + 20} 114M${x + 29} 28C${x + 31} 66 ${x + 27} 80 ${x + 29} 114`
        })}
        stroke="#2a1208"
        sw={0.7}
        o={0.35}
      />
      <Box y={129} w={480} h={2} fill="#1c0c06" o={0.7} />
      <Box y={124.5} w={480} h={4} fill={paint('gold-down')} />
      {times(WAINSCOT, (at) => (
        <Box x={3 + 40 * at} y={138} w={34} h={32} fill={paint('wainscot')} />
      ))}
      <Line d={seriesPath(WAINSCOT, (at) => rect(6 + 40 * at, 141, 28, 23))} stroke="#d79f3c" sw={0.8} />
      <Shape d={seriesPath(WAINSCOT, (at) => diamond(20 + 40 * at, 152.5, 3.4, 5))} fill="#e5ad45" />
      <Box y={168} w={480} h={8} fill="#1e0d07" />
      <Box y={167.4} w={480} h={1.4} fill={paint('gold-down')} />
      <Box w={480} h={16} fill="#4a2614" />
      <Shape d={seriesPath(DENTILS, (at) => rect(8 * at + 2, 3, 4, 4.6))} fill="#dba544" />
      <Box y={9} w={480} h={2.4} fill={paint('gold-down')} />
      <Box y={14.6} w={480} h={2} fill="#000" o={0.3} />
    </Still>
  )
}

/**
 * Measures of the glass alone. Sill, curtains and valance reach about 7 past it at the sides, and
 * the valance starts 5 above it, so they need that much room.
 */
interface WindowProps {
  x: number
  y: number
  w: number
  h: number
}

const BEADS = 7

/**
 * Sky, clouds, hill, shine and bars are cut to the arch by the clip. The frame is stroked outside
 * the clip, since half of its width lies beyond the outline, and the curtains come later to hang
 * over it.
 */
export function BankArchWindow({ x, y, w, h }: WindowProps) {
  const paint = useBankPaint()
  // Two windows stand in one hall, and the hall is drawn twice. With a shared id a clip reference
  // could find the outline of another window.
  const pane = useId()
  const r = w / 2
  const outline = path`M0 ${h}V${r}A${r} ${r} 0 0 1 ${w} ${r}V${h}Z`
  const valance = w + 14
  // For w = 54 the valance is 68 and a scallop 9.71. The lower edge is drawn from right to left,
  // so seven steps of -9.71 bring it back to x = 0 before it closes.
  const scallop = valance / BEADS
  return (
    <Still>
      <At x={x} y={y}>
        <clipPath id={pane}>
          <path d={outline} />
        </clipPath>
        <g clipPath={url(pane)}>
          <Box w={w} h={h} fill={paint('sky')} />
          {each(
            [
              [0.36, 0.34, 1],
              [0.68, 0.52, 0.75],
            ],
            ([cx, cy, scale]) => (
              <At x={cx * w} y={cy * h} scale={scale} fill="#fff" o={0.9}>
                <Oval rx={9} ry={3} />
                <Dot x={-2.5} y={-2} r={3.4} />
                <Dot x={3} y={-1.4} r={2.6} />
              </At>
            ),
          )}
          <Shape d={path`M0 ${h}V${h * 0.8}Q${w * 0.4} ${h * 0.62} ${w} ${h * 0.84}V${h}Z`} fill="#6fae5a" />
          <Shape
            d={path`M${w * 0.15} ${h * 0.2}L${w * 0.34} ${h * 0.08}L${w * 0.2} ${h * 0.78}H${w * 0.04}Z`}
            fill="#fff"
            o={0.2}
          />
          <Line d={path`M${r} 0V${h}M0 ${r}H${w}`} stroke="#8a5a10" sw={3} />
          <Line d={path`M${r} 0V${h}M0 ${r}H${w}`} stroke="#f0bd4c" sw={1.8} />
        </g>
        <Shape d={outline} stroke="#7d4d0a" sw={5.4} />
        <Shape d={outline} stroke={paint('gold')} sw={3.8} />
        <Box x={-6} y={h} w={w + 12} h={5} r={1} fill={paint('marble')} />
        <Box x={-6} y={h + 4} w={w + 12} h={1.4} fill="#8d7758" />
        <BothSides x={r}>
          <Shape
            d={path`M${w + 7} 3H${w * 0.62}C${w * 0.66} ${h * 0.36} ${w * 0.8} ${h * 0.56} ${w - 1} ${h * 0.62}C${w - 5} ${h * 0.78} ${w - 6} ${h * 0.9} ${w - 7} ${h + 1}H${w + 7}Z`}
            fill={paint('velvet')}
          />
          <Line
            d={path`M${w * 0.76} 6C${w * 0.78} ${h * 0.34} ${w * 0.88} ${h * 0.5} ${w + 1} ${h * 0.6}M${w * 0.92} 6C${w * 0.92} ${h * 0.3} ${w + 1} ${h * 0.46} ${w + 4} ${h * 0.58}M${w - 1} ${h * 0.68}V${h}M${w + 3} ${h * 0.67}V${h}`}
            stroke="#5a0a19"
            sw={1}
            o={0.7}
          />
          <Line
            d={path`M${w - 3} ${h * 0.65}Q${w + 3} ${h * 0.67} ${w + 7} ${h * 0.6}`}
            stroke="#f0bd4c"
            sw={2.2}
          />
          <Dot x={w - 3} y={h * 0.655} r={1.8} fill={paint('gold')} />
        </BothSides>
        <At x={-7} y={-5}>
          <Shape
            d={
              path`M0 0H${valance}V9` + seriesPath(BEADS, () => path`q${-scallop / 2} 9 ${-scallop} 0`) + 'Z'
            }
            fill={paint('velvet')}
          />
          <Box w={valance} h={2.6} fill={paint('gold-down')} />
          {times(BEADS, (at) => (
            <Dot x={scallop * (at + 0.5)} y={14.6} r={1.4} fill={paint('gold')} />
          ))}
        </At>
      </At>
    </Still>
  )
}

/**
 * Face and marks are still, the hands lively. The glint on the glass does not move, but it belongs
 * above the hands and so goes with them. The slow hand turns from 300 to 660 degrees, from the ten
 * o'clock place back to it, so its loop has no jump.
 */
export function BankClock({ x, y, r }: { x: number; y: number; r: number }) {
  const paint = useBankPaint()
  // Marks run from the given share of the radius out to 0.74. With r = 19 the four bold ones go
  // from 11.02 to 14.06 and the eight thin ones start at 12.54.
  const ticks = (every: (at: number) => boolean, from: number) =>
    seriesPath(12, (at) => {
      if (!every(at)) return ''
      const [[x0, y0], [x1, y1]] = [polar(from * r, 30 * at), polar(0.74 * r, 30 * at)]
      return path`M${x0} ${y0}L${x1} ${y1}`
    })
  return (
    <At x={x} y={y}>
      <Still>
        <Dot y={1.5} r={r + 1} fill="#000" o={0.35} />
        <Dot r={r} fill="#3a1b0e" />
        <Dot r={r * 0.9} fill={paint('gold')} />
        <Dot r={r * 0.79} fill="#fff8e6" stroke="#a8741c" sw={0.6} />
        <Line d={ticks((at) => at % 3 !== 0, 0.66)} stroke="#4a2a14" sw={0.8} />
        <Line d={ticks((at) => at % 3 === 0, 0.58)} stroke="#4a2a14" sw={1.5} />
      </Still>
      <Lively>
        <Turning v={[300, 660]} d={720}>
          <Line d={path`M0 1.5V${-0.42 * r}`} stroke="#2b140a" sw={1.9} />
        </Turning>
        <Turning v={[0, 360]} d={120}>
          <Line d={path`M0 2V${-0.6 * r}`} stroke="#2b140a" sw={1.2} />
        </Turning>
        <Turning v={[0, 360]} d={60}>
          <Line d={path`M0 3V${-0.66 * r}`} stroke="#d0283a" sw={0.6} />
        </Turning>
        <Dot r={1.5} fill="#e2a83a" stroke="#7d4d0a" sw={0.4} />
        <Line
          d={path`M${-0.52 * r} ${-0.26 * r}Q${-0.32 * r} ${-0.6 * r} ${0.1 * r} ${-0.6 * r}`}
          stroke="#fff"
          sw={1.6}
          o={0.7}
        />
      </Lively>
    </At>
  )
}

/** The bank's founder. */
export function BankPortrait({ x, y, rx, ry }: { x: number; y: number; rx: number; ry: number }) {
  const paint = useBankPaint()
  // Names the clip of this one portrait. The clip lies 4.2 inside rx and ry, so both must be
  // larger than that. The figure in it has fixed measures: another size of frame crops more or
  // less of it but does not scale it.
  const oval = useId()
  return (
    <Still>
      <At x={x} y={y}>
        <Oval y={1.5} rx={rx + 1} ry={ry + 1} fill="#000" o={0.35} />
        <Oval rx={rx} ry={ry} fill={paint('gold')} />
        <Oval rx={rx - 2} ry={ry - 2} fill="#7d4d0a" />
        <Oval rx={rx - 2.8} ry={ry - 2.8} fill={paint('gold-down')} />
        <clipPath id={oval}>
          <ellipse rx={rx - 4.2} ry={ry - 4.2} />
        </clipPath>
        <g clipPath={url(oval)}>
          <Oval rx={rx} ry={ry} fill="#efdcb4" />
          <Oval y={-4} rx={9} ry={12} fill="#fff3d6" o={0.7} />
          <Shape d="M-14 22C-13 8 -6 6 0 6S13 8 14 22Z" fill="#2a2a3c" />
          <Shape d="M-3.6 6L0 14L3.6 6Z" fill="#fff" />
          <Shape d="M-0.9 8.4H0.9L1.5 13L0 15L-1.5 13Z" fill="#a51f33" />
          <Dot y={-2.4} r={7} fill="#f0bf97" />
          <Shape
            d="M-7.6 -1.4C-9 -12 9 -12 7.6 -1.4C6.4 -5 4 -6.6 0 -6.6S-6.4 -5 -7.6 -1.4Z"
            fill="#b9bcc4"
          />
          <Dot x={-2.6} y={-2.6} r={0.8} fill="#2a1a14" />
          <Dot x={2.6} y={-2.6} r={0.8} fill="#2a1a14" />
          <Line d="M-3 1.4Q0 3.6 3 1.4" stroke="#7a3326" sw={0.8} />
          <Line d="M-3.4 0.4Q-1.6 -0.6 0 0.4Q1.6 -0.6 3.4 0.4" stroke="#b9bcc4" sw={1.2} />
        </g>
      </At>
    </Still>
  )
}

/**
 * The given x is the middle of the shaft; the heights are fixed. The foot ends at 177, just below
 * the top of the floor at 176, so a floor painted later leaves no gap.
 */
export function BankColumn({ x }: { x: number }) {
  const paint = useBankPaint()
  return (
    <Still>
      <At x={x}>
        <Box x={-13} y={24} w={26} h={140} fill={paint('marble')} />
        <Box x={5} y={24} w={8} h={140} fill="#8d7350" o={0.4} />
        <Box x={-10} y={24} w={3} h={140} fill="#fff" o={0.7} />
        <Line d="M-7 28V160M-2.5 28V160M2.5 28V160M7 28V160" stroke="#a88d68" sw={0.9} o={0.7} />
        <Box x={-17} y={10} w={34} h={5} r={1} fill={paint('gold-down')} />
        <Shape d="M-15 15H15L12 24H-12Z" fill={paint('gold')} />
        <BothSides>
          <Dot x={13} y={19} r={4.2} fill={paint('gold')} stroke="#7d4d0a" sw={0.6} />
          <Line d="M13 19m-1 0a1 1 0 1 1 2 1a2.4 2.4 0 1 1 -3.6 -2" stroke="#7d4d0a" sw={0.7} />
        </BothSides>
        <Box x={-15} y={160} w={30} h={4} r={2} fill={paint('gold-down')} />
        <Box x={-16} y={164} w={32} h={5} r={1} fill={paint('gold')} />
        <Box x={-18} y={169} w={36} h={8} fill="#24110a" />
      </At>
    </Still>
  )
}

const CANDLES = [-26, -13, 0, 13, 26]
/** From the left; the middle one is longer still. */
const CRYSTALS = [9, 12, 15, 18, 15, 12, 9]
const TWINKLES = [2.4, 2.9, 3.4]

/**
 * Hangs from (0, 0), widest at 62% of its length, with w to either side. The big middle crystal is
 * 19 long and so widest at 11.78, which the darker half drawn over it repeats as a literal 11.8;
 * change both together.
 */
const dropPath = (length: number, w: number) =>
  path`M0 0L${w} ${length * 0.62}L0 ${length}L${-w} ${length * 0.62}Z`

/**
 * The ring hangs at the height drop, and the other parts are placed from it. The chain is drop -
 * 17 long, 8 by default, so drop has to exceed 17. The delay is added to each flicker, which lets
 * two chandeliers run out of step. The crystals are centred by at - 3, the middle of seven, so
 * that 3 must follow the length of CRYSTALS.
 */
export function BankChandelier({ x, drop = 25, delay = 0 }: { x: number; drop?: number; delay?: number }) {
  const paint = useBankPaint()
  return (
    <At x={x}>
      <Still>
        <Dot y={drop} r={46} fill={paint('glow')} o={0.22} />
        <Line d={path`M0 0V${drop - 17}`} stroke="#e7b346" sw={1.4} strokeDasharray="1.6 1.4" />
        <Oval y={drop - 16} rx={5} ry={1.6} stroke="#f2c255" sw={1.5} />
        <Line
          d={path`M0 ${drop - 16}V${drop + 2}M0 ${drop - 12}C-10 ${drop - 14} -20 ${drop - 8} -25 ${drop}M0 ${drop - 12}C10 ${drop - 14} 20 ${drop - 8} 25 ${drop}`}
          stroke="#f2c255"
          sw={1.4}
        />
        <Oval y={drop} rx={28} ry={4} stroke="#7d4d0a" sw={3.2} />
        <Oval y={drop} rx={28} ry={4} stroke="#f2bd48" sw={2} />
        {each(CANDLES, (at) => (
          <Box x={at - 1.1} y={drop - 6} w={2.2} h={6} fill="#fff6e2" />
        ))}
      </Still>
      {each(CANDLES, (at, index) => (
        <BankCandleGlow x={at} y={drop - 6} scale={0.62} delay={delay + 0.17 * index} />
      ))}
      <Lively>
        {each(CRYSTALS, (length, at) => (
          <At x={(at - 3) * 8.2} y={drop + 3.4}>
            <g>
              <Fade v={[0.92, 0.55, 0.92]} d={TWINKLES[at % 3]} begin={delay + 0.3 * at} />
              <Shape d={dropPath(length, 1.9)} fill="#c9ecff" stroke="#7db9dc" sw={0.3} />
            </g>
          </At>
        ))}
        <At y={drop + 4}>
          <Shape d={dropPath(19, 3.4)} fill="#e3f6ff" stroke="#7db9dc" sw={0.5} />
          <Shape d="M0 0L3.4 11.8L0 19Z" fill="#9fd6f2" />
        </At>
      </Lively>
      <BankSparkle x={-13} y={drop + 13} r={3.4} period={3.2} delay={delay} />
      <BankSparkle x={15} y={drop + 11} r={3.4} period={3.2} delay={delay + 1.4} />
    </At>
  )
}

const PLAQUE = { w: 180, h: 32 }

/**
 * The point given is the middle of the board. The cords start at -y, which is the top of the
 * picture once the board is moved down by y, and end on the upper edge at -16, so y has to exceed
 * 16. The words are spaced to a width of 126, from -63 to 63, clear of the slanted bars that begin
 * at 67.
 */
export function BankCrisisPlaque({ x = 240, y = 30 }: { x?: number; y?: number }) {
  const { w, h } = PLAQUE
  return (
    <Still>
      <At x={x} y={y}>
        <Line
          d={path`M-62 ${-y}V${-h / 2}M62 ${-y}V${-h / 2}`}
          stroke="#e7b346"
          sw={1.6}
          strokeDasharray="3 2"
        />
        <Box x={-w / 2} y={-h / 2 + 2} w={w} h={h} r={4} fill="#000" o={0.35} />
        <Box x={-w / 2} y={-h / 2} w={w} h={h} r={4} fill="#3d1d0e" stroke="#8a5a2a" sw={1.6} />
        <Box x={-w / 2 + 5} y={-h / 2 + 5} w={w - 10} h={h - 10} r={2} fill="#7c1020" />
        <BothSides>
          <Shape d="M67 11L73 -11H77L71 11ZM75 11L81 -11H85L79 11Z" fill="#f0434f" />
          <Dot x={w / 2 - 3.4} y={-h / 2 + 3.4} r={1.5} fill="#f2bd48" />
          <Dot x={w / 2 - 3.4} y={h / 2 - 3.4} r={1.5} fill="#f2bd48" />
        </BothSides>
        <text
          y={4.8}
          textAnchor="middle"
          fontSize={13}
          fontWeight={900}
          textLength={126}
          lengthAdjust="spacing"
          fill="#ffeea6"
          stroke="#3a0810"
          strokeWidth={2.4}
          paintOrder="stroke"
        >
          ESTAMOS FALINDO!
        </text>
      </At>
    </Still>
  )
}

/**
 * The web is drawn for an upper left corner, spreading right and down from (0, 0) to about 24. A
 * scale of [-1, 1] turns it to an upper right corner, and larger numbers stretch it.
 */
export function BankCobweb({ x, y, scale }: { x: number; y: number; scale: readonly [number, number] }) {
  const [across, down] = scale
  return (
    <Still>
      <At x={x} y={y} scale={[across, down]} fill="none" stroke="#e5e9ee" sw={0.5} o={0.7}>
        <path d="M0 0L24 1M0 0L22 9M0 0L17 17M0 0L9 22M0 0L1 24" />
        <path d="M6 0.2Q5 2 5.6 2.3Q4.2 4 4.3 4.3Q2.4 4.4 2.3 5.6Q0.8 5 0.2 6M12 0.5Q10 4 11 4.6Q8.4 7.6 8.6 8.6Q5 8.8 4.6 11Q2 10.4 0.5 12M18 0.7Q15 6 16.6 6.8Q12.6 11.4 12.8 12.8Q7.6 13 6.8 16.6Q3 15.4 0.7 18M23 1Q19.4 7.6 21 8.7Q16 14.6 16.2 16.2Q9.6 16.4 8.7 21Q4 19.8 1 23" />
      </At>
    </Still>
  )
}

/**
 * Thread and body share one group, so they sink by 10 and rise again together over 4.5 seconds.
 * The thread is drawn from height 30, so y has to be greater for the spider to hang below.
 */
export function BankSpider({ x, y }: { x: number; y: number }) {
  return (
    <Lively>
      <g>
        <AnimTransform
          type="translate"
          v={[
            [0, 0],
            [0, 10],
            [0, 0],
          ]}
          d={4.5}
          ease
        />
        <Line d={path`M${x} 30V${y}`} stroke="#e5e9ee" sw={0.5} o={0.8} />
        <At x={x} y={y}>
          <BothSides>
            <Line
              d="M1 -0.6L4.6 -3.4L6.6 -0.6M1 0.2L5.4 -0.8L7.4 2.4M1 1L5 1.8L6.4 5M1 1.8L3.8 4L4.2 7"
              stroke="#0c0a0e"
              sw={0.7}
            />
          </BothSides>
          <Oval y={-0.6} rx={2.4} ry={2.2} fill="#0c0a0e" />
          <Oval y={3} rx={3.4} ry={3.6} fill="#17141b" />
          <Dot x={-0.9} y={-0.8} r={0.6} fill="#ff3b46" />
          <Dot x={0.9} y={-0.8} r={0.6} fill="#ff3b46" />
        </At>
      </g>
    </Lively>
  )
}
