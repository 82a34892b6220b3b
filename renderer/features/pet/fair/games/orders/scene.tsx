/*
 * Draws the still parts of the order desk in SVG: the street behind the customers, the counter
 * before them, and the bag. They are separate so that OrdersGame can place the customers between
 * street and counter. All three are memoized and take at most two colour strings, so the frequent
 * renders of a running round don't draw them again. Gradient ids are shared by the whole page,
 * which is why each drawing puts a prefix from useId before its own.
 */
import { memo, useId } from 'react'
import { Box, Dot, each, Line, Linear, Oval, path, Radial, Shape, times, url } from '#art/kit/index.ts'
import { Cloud2D, SceneryDefs, Tree2D } from '../../../world/scenery/index.ts'
import { FieldDrawing } from '../arena.tsx'
import { Awning } from '../awning.tsx'
import { TRAY_X } from './places.ts'

interface StallColors {
  color: string
  accentColor: string
}

const FLAGS = ['#f87171', '#fbbf24', '#34d399', '#60a5fa', '#c084fc']
/**
 * Two full waves over the width of 800, between 138 and 162: x = 100 gives 162 and x = 300 gives
 * 138. The string and the flags both use it, which keeps them joined.
 */
const flagY = (x: number) => 150 + 12 * Math.sin((x / 800) * Math.PI * 4)

/**
 * Left edge, wall and roof colour. The wide gap after the second house leaves room for the tree at
 * 393.
 */
const HOUSES = [
  [40, '#fde9c8', '#c2573b'],
  [150, '#e4eef6', '#4f7ea8'],
  [560, '#fbe0dc', '#a8513f'],
  [680, '#f3ecd4', '#6d8a4a'],
] as const

/**
 * Everything is offset from the left edge x. The wall is 82 wide and the roof juts out 10 on both
 * sides. The chimney comes before the roof, which hides its foot.
 */
const House = ({ x, wall, roof }: { x: number; wall: string; roof: string }) => (
  <>
    <Box x={x} y={232} w={82} h={72} fill={wall} />
    <Box x={x + 66} y={232} w={16} h={72} fill="#000" o={0.08} />
    <Box x={x + 56} y={188} w={11} h={26} fill="#8b6b58" />
    <Shape d={path`M${x - 10} 236L${x + 41} 190L${x + 92} 236Z`} fill={roof} />
    <Line
      d={path`M${x + 4} 228H${x + 78}M${x + 18} 216H${x + 64}M${x + 31} 204H${x + 51}`}
      stroke="#000"
      sw={1.6}
      o={0.16}
    />
    <Box x={x + 32} y={262} w={19} h={42} r={3} fill="#7c4f2b" />
    <Dot x={x + 47} y={284} r={1.8} fill="#fcd34d" />
    {each([x + 9, x + 57], (window) => (
      <>
        <Box x={window} y={248} w={16} h={18} r={2} fill="#bfe3f5" stroke="#fff" sw={2.4} />
        <Line d={path`M${window + 8} 248V266M${window} 257H${window + 16}`} stroke="#fff" sw={1.6} />
        <Box x={window - 2} y={267} w={20} h={5} r={2} fill="#d9566b" />
      </>
    ))}
  </>
)

/** What lies behind the customers. */
export const OrdersScene = memo(function OrdersScene({ color }: Pick<StallColors, 'color'>) {
  // The same prefix goes to SceneryDefs and to the clouds and the tree, so that these can find the
  // shared definitions.
  const p = `or${useId()}`
  // Painted from back to front: sky, clouds, hills, houses, tree, string of flags, and then the
  // posts and the awning, which cover the ends of the string.
  return (
    <FieldDrawing>
      <SceneryDefs p={p} />
      <Linear id={`${p}air`} stops={['#6ec1ee', '#c9ecf8', '#fdf3d6']} />
      <Linear id={`${p}far`} stops={['#a9d3a0', '#8dbf80']} />
      <Linear id={`${p}near`} stops={['#86c468', '#5f9e47']} />
      <Linear id={`${p}post`} dir="right" stops={['#b07c45', '#7a4d26']} />
      <Box w={800} h={332} fill={url(`${p}air`)} />
      <Cloud2D p={p} x={250} y={112} w={120} seed={4} />
      <Cloud2D p={p} x={580} y={128} w={96} seed={11} opacity={0.85} />
      <Shape d="M0 236Q120 176 260 220T520 206T800 222V332H0Z" fill={url(`${p}far`)} />
      <Shape d="M0 274Q160 232 330 268T640 256T800 276V332H0Z" fill={url(`${p}near`)} />
      {each(HOUSES, ([x, wall, roof]) => (
        <House x={x} wall={wall} roof={roof} />
      ))}
      <Tree2D p={p} x={393} y={306} s={2.1} seed={7} />
      <Line
        d={Array.from({ length: 41 }, (_, at) => [20 * at, flagY(20 * at)] as const)}
        stroke="#5b4636"
        sw={2}
      />
      {times(16, (at) => {
        // The 16 flags stand 50 apart, from 25 to 775, clear of both edges.
        const x = 50 * at + 25
        // Taken at the flag's middle, so its flat top touches the string there and departs from it
        // slightly at the corners.
        const y = flagY(x)
        // Five colours repeat, so the sixth flag is red again.
        return <Shape d={path`M${x - 13} ${y}H${x + 13}L${x} ${y + 25}Z`} fill={FLAGS[at % FLAGS.length]} />
      })}
      <Box x={8} w={20} h={330} fill={url(`${p}post`)} />
      <Box x={772} w={20} h={330} fill={url(`${p}post`)} />
      <Awning color={color} />
    </FieldDrawing>
  )
})

/** They stand behind it. */
export const OrdersCounter = memo(function OrdersCounter({ color, accentColor }: StallColors) {
  const p = `oc${useId()}`
  // The box starts at y = 300, yet the shapes keep the coordinates of the whole field. That lets
  // the trays use TRAY_X directly and stand under their buttons. The dashed place for the bag is
  // written as plain numbers: its middle, 590 + 78 = 668, equals BAG_POINT.x, so moving the bag
  // means changing both.
  return (
    <FieldDrawing box={[0, 300, 800, 200]}>
      <Linear id={`${p}wood`} stops={['#d9a05f', '#a96c35']} />
      <Radial id={`${p}tray`} stops={['#fff3da', '#ecc88d', '#b98449']} />
      <Shape d="M0 318H800V500H0Z" fill={url(`${p}wood`)} />
      <Box y={316} w={800} h={8} fill="#f0c48b" />
      <Line d="M0 366H800M0 410H800M0 454H800" stroke="#7c4a20" sw={2.2} o={0.5} />
      <Line
        d="M150 326V366M520 326V366M700 326V366M60 366V410M430 366V410M240 410V454M566 410V454M770 410V454"
        stroke="#7c4a20"
        sw={1.8}
        o={0.35}
      />
      <Line
        d="M30 344Q90 338 130 346M300 388Q350 382 380 390M610 342Q650 336 690 344"
        stroke="#7c4a20"
        sw={1.4}
        o={0.35}
      />
      <Box y={472} w={800} h={28} fill="#6b3f1b" />
      <Box y={472} w={800} h={4} fill="#8f5a2b" />
      {each(TRAY_X, (x) => (
        <>
          <Oval x={x} y={446} rx={60} ry={21} fill="#4a2a10" o={0.35} />
          <Oval x={x} y={440} rx={58} ry={21} fill={url(`${p}tray`)} stroke="#8a5a2b" sw={2.4} />
          <Oval x={x} y={438} rx={46} ry={14} stroke="#8a5a2b" sw={1.4} o={0.5} />
        </>
      ))}
      <Box x={590} y={388} w={156} h={78} r={16} fill={color} o={0.35} />
      <Box x={590} y={388} w={156} h={78} r={16} stroke={accentColor} sw={3} strokeDasharray="7 5" />
    </FieldDrawing>
  )
})

/** Of paper, with a handle of rope. */
export const ShoppingBagArt = memo(function ShoppingBagArt() {
  const p = `sb${useId()}`
  // OrdersGame shows it 150 wide, the same as its grid. The rope is a broad line with a thin
  // dashed one on top to look twisted, and it comes before the paper, which hides its ends.
  return (
    <svg aria-hidden viewBox="0 0 150 150">
      <Linear id={`${p}a`} dir="right" stops={['#e9c48e', '#f6dcb0', '#d3a566']} />
      <Oval x={75} y={143} rx={58} ry={6} fill="#000" o={0.25} />
      <Line d="M50 34Q50 4 75 4T100 34" stroke="#9a6b35" sw={5} />
      <Line d="M50 34Q50 4 75 4T100 34" stroke="#e0b876" sw={2} strokeDasharray="4 5" />
      <Shape d="M16 30H134L128 142H22Z" fill={url(`${p}a`)} stroke="#8a5a2b" sw={2.4} />
      <Shape
        d="M16 30L24 24L32 30L40 24L48 30L56 24L64 30L72 24L80 30L88 24L96 30L104 24L112 30L120 24L128 30L134 28V38H16Z"
        fill="#fbe9c8"
        stroke="#8a5a2b"
        sw={1.6}
      />
      <Line d="M30 40L34 138M120 40L116 138" stroke="#b98449" sw={1.6} o={0.7} />
      <Shape d="M22 142L34 118H116L128 142Z" fill="#c4935a" o={0.5} />
    </svg>
  )
})
