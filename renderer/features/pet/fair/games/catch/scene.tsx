/*
 * Draws the road, the wagon and the basket of the catch game as SVG. All three are memoised and
 * depend on little more than colours, so they stay as they are while the game around them renders
 * again and again. In each drawing later shapes cover earlier ones, which makes the order of
 * elements part of the picture. Gradients and clips are found by id, so every component puts its
 * own prefix before them.
 */
import { memo, useId } from 'react'
import {
  Box,
  Clip,
  Dot,
  each,
  glowStops,
  Line,
  Linear,
  Oval,
  path,
  Radial,
  Shape,
  times,
  Turning,
  url,
} from '#art/kit/index.ts'
import { Cloud2D, GrassTuft, parkMiller, SceneryDefs } from '../../../world/scenery/index.ts'
import { FieldDrawing } from '../arena.tsx'

/**
 * The hub of the sails. Their tips reach about 43.4 units from it (42 up, 11 across), within the
 * 48 that the box below allows on each side. The tower has its own fixed coordinates, so moving
 * the hub alone would part the two.
 */
const MILL = { x: 150, y: 78 }
/**
 * Flowers go through these in turn: the fifth is white again.
 */
const PETALS = ['#fff', '#fde047', '#f9a8d4', '#c4b5fd']

export const RoadScene = memo(function RoadScene({
  color,
  accentColor,
}: {
  color: string
  accentColor: string
}) {
  // Ids count for the whole document, and `useId` keeps two scenes from sharing one. The clouds
  // are separate drawings with definitions of their own, hence the added letters there.
  const p = `rd${useId()}`
  // A fixed seed gives the same sequence on every render, so stones, grass and flowers stay where
  // they are. The order of the calls matters: the 24 stones use three numbers each, and one stone
  // more would shift every tuft and flower after them.
  const next = parkMiller(77)
  return (
    <>
      <FieldDrawing>
        <SceneryDefs p={p} />
        <Linear id={`${p}air`} stops={['#59b7ee', '#bfe8f9', '#fdf0cd']} />
        <Linear id={`${p}grass`} stops={['#9ad067', '#6aa844', '#4d8a35']} />
        <Linear id={`${p}road`} stops={['#d9b07a', '#c09158']} />
        <Radial id={`${p}sun`} stops={glowStops('#fff3b0', 0.95, '#ffe08a')} />
        <Box w={800} h={160} fill={url(`${p}air`)} />
        <Dot x={690} y={70} r={74} fill={url(`${p}sun`)} />
        <Dot x={690} y={70} r={25} fill="#fff6c9" />
        <Shape d="M0 118Q130 62 290 104T560 92T800 108V170H0Z" fill="#a8d49a" />
        <Shape d="M0 140Q180 98 380 132T800 130V170H0Z" fill="#86c06c" />
        <Shape d="M140 74H160L168 142H132Z" fill="#fbf1df" stroke="#b59a78" sw={1.4} />
        <Shape d="M136 76L150 58L164 76Z" fill="#b4513c" />
        <Box x={145} y={122} w={10} h={20} r={4} fill="#7c4f2b" />
        <Box x={146} y={96} w={8} h={9} r={1.5} fill="#7fb6d6" />

        <Box y={158} w={800} h={342} fill={url(`${p}grass`)} />
        <Box y={158} w={800} h={44} fill={url(`${p}road`)} />
        <Line d="M0 159H800M0 201H800" stroke="#9a6f3c" sw={2.6} o={0.7} />
        <Line d="M0 180H800" stroke="#fff3d3" sw={3} strokeDasharray="26 22" o={0.85} />
        {times(24, () => (
          <Oval x={800 * next()} y={164 + 32 * next()} rx={2 + 3 * next()} ry={1.4} fill="#9a6f3c" o={0.6} />
        ))}
        {times(14, (at) => (
          <Box x={60 * at + 6} y={138} w={8} h={26} r={2.4} fill="#fdf3e0" stroke="#b59a78" sw={1.2} />
        ))}
        <Line d="M0 146H800M0 156H800" stroke="#b59a78" sw={6} />
        <Line d="M0 146H800M0 156H800" stroke="#fdf3e0" sw={3.8} />
        {times(46, (at) => {
          // Tufts stand between 218 and 468 from the top. Their height grows with `y`, from about
          // 13 to almost 20, so the nearer ones look larger.
          const [x, y] = [800 * next(), 218 + 250 * next()]
          return <GrassTuft x={x} y={y} h={8 + y / 40} color="#4d8a35" tip="#b6de7c" seed={at} />
        })}
        {times(30, (at) => {
          // Each flower takes one spot for all its parts. One petal is drawn 3.4 above that spot
          // and turned about it in five steps of 72 degrees.
          const [x, y] = [800 * next(), 222 + 220 * next()]
          return (
            <>
              {each([0, 72, 144, 216, 288], (turn) => (
                <Oval x={x} y={y - 3.4} rx={2} ry={3} turn={[turn, x, y]} fill={PETALS[at % PETALS.length]} />
              ))}
              <Dot x={x} y={y} r={1.8} fill="#f59e0b" />
            </>
          )
        })}
        <Shape d="M0 468Q200 456 400 466T800 464V500H0Z" fill="#37702a" o={0.8} />
        <Box w={800} h={6} fill={color} />
        <Box y={494} w={800} h={6} fill={accentColor} />
      </FieldDrawing>
      <FieldDrawing className="catch-cloud" box={[220, 10, 160, 80]}>
        <SceneryDefs p={`${p}c`} />
        <Cloud2D p={`${p}c`} x={300} y={56} w={110} seed={3} />
      </FieldDrawing>
      <FieldDrawing className="catch-cloud is-slow" box={[460, 6, 120, 64]}>
        <SceneryDefs p={`${p}d`} />
        <Cloud2D p={`${p}d`} x={520} y={42} w={80} seed={9} opacity={0.85} />
      </FieldDrawing>
      <FieldDrawing moves box={[MILL.x - 48, MILL.y - 48, 96, 96]}>
        <Turning v={[0, 360]} d={16} about={[MILL.x, MILL.y]}>
          {each([0, 90, 180, 270], (turn) => (
            <Shape
              d={path`M${MILL.x - 2} ${MILL.y}V${MILL.y - 42}H${MILL.x + 11}V${MILL.y - 9}Z`}
              turn={[turn, MILL.x, MILL.y]}
              fill="#fffaf0"
              stroke="#8a6a48"
              sw={1.6}
            />
          ))}
        </Turning>
        <Dot {...MILL} r={4} fill="#7c4f2b" />
      </FieldDrawing>
    </>
  )
})

/**
 * The centres of the two wheels across the drawing, which is 200 wide. Each wheel names its own
 * centre as transform origin; without that it would not turn in place.
 */
const WHEELS = [56, 146]
/**
 * Six spokes stand 60 degrees apart. Each is 19 long, from the hub at 122 up to 103, and so ends
 * on the rim of radius 19.
 */
const SPOKES = 6

/**
 * The hood is drawn before the cart, so the boards cover its lower edge. The dark opening is where
 * the game lays the driver, as an element of its own above this picture.
 */
export const WagonArt = memo(function WagonArt({ color }: { color: string }) {
  const p = `wg${useId()}`
  // Used three times: as the coloured fill, as the clip that trims the stripes, and as the
  // outline. The outline comes last of these, or the stripes would cover its inner half. The
  // stripes start 40 apart at the bottom and end 20 apart at the top, which makes the hood look
  // round.
  const hood = 'M22 84Q24 18 100 16Q176 18 178 84Z'
  return (
    <svg aria-hidden viewBox="0 0 200 150">
      <Linear id={`${p}wood`} stops={['#c98d4f', '#8a5a2b']} />
      <Oval x={100} y={143} rx={92} ry={7} fill="#000" o={0.25} />
      <Shape d={hood} fill={color} />
      <Clip id={`${p}hood`} shape={hood}>
        {times(4, (at) => (
          <Shape
            d={path`M${40 + 40 * at} 90Q${44 + 37 * at} 30 ${70 + 20 * at} 10H${82 + 18 * at}Q${62 + 36 * at} 30 ${60 + 40 * at} 90Z`}
            fill="#fff8ea"
          />
        ))}
        <Shape d="M22 84Q24 18 100 16Q60 30 50 90Z" fill="#fff" o={0.2} />
      </Clip>
      <Shape d={hood} stroke="#3b220d" strokeOpacity={0.5} sw={2.4} />
      <Shape d="M58 86Q60 44 100 42Q140 44 142 86Z" fill="#3a2415" />
      <Box x={112} y={64} w={26} h={24} r={2} fill="#d9a066" stroke="#7a4a1f" sw={1.6} />
      <Line d="M113 72H137M113 80H137" stroke="#7a4a1f" sw={1.4} />
      <Shape d="M12 84H188L180 124H20Z" fill={url(`${p}wood`)} stroke="#4d2e14" sw={2.2} />
      <Line d="M15 97H185M18 110H182M60 86V122M140 86V122" stroke="#4d2e14" sw={1.8} o={0.6} />
      <Box x={8} y={80} w={184} h={8} r={3} fill="#e0ab6c" stroke="#4d2e14" sw={1.6} />
      <Line d="M188 104H199" stroke="#4d2e14" sw={5} />
      {each(WHEELS, (x) => (
        <g className="fair-wheel" style={{ transformOrigin: `${x}px 122px` }}>
          <Dot x={x} y={122} r={21} fill="#5f3b1c" o={0.25} />
          {times(SPOKES, (at) => (
            <Line d={path`M${x} 122V103`} turn={[(360 / SPOKES) * at, x, 122]} stroke="#e0ab6c" sw={4} />
          ))}
          <Dot x={x} y={122} r={19} stroke="#4d2e14" sw={5} />
          <Dot x={x} y={122} r={19} stroke="#b97b43" sw={2} />
          <Dot x={x} y={122} r={5.4} fill="#4d2e14" />
          <Dot x={x} y={122} r={2.2} fill="#fcd34d" />
        </g>
      ))}
    </svg>
  )
})

/**
 * Built from back to front: the far part of the handle and the dark mouth first, then the body
 * with its weave, and the front rim over the upper edge. Handle and rim are each a wide dark line
 * with a narrower dashed one on top, which reads as braid.
 */
export const BasketArt = memo(function BasketArt() {
  const p = `bk${useId()}`
  // Serves as both fill and clip. The weave is 15 arcs of 10 units in each of five rows, every
  // other row shifted by 5, and runs past the sides until the clip cuts it to the basket.
  const body = 'M12 62H138Q134 110 116 126Q110 132 100 132H50Q40 132 34 126Q16 110 12 62Z'
  return (
    <svg aria-hidden viewBox="0 0 150 150">
      <Linear id={`${p}a`} stops={['#f0c384', '#b97b43', '#8a5526']} />
      <Oval x={75} y={136} rx={56} ry={7} fill="#000" o={0.28} />
      <Line d="M22 62Q26 12 75 12T128 62" stroke="#6b3f1c" sw={9} />
      <Line d="M22 62Q26 12 75 12T128 62" stroke="#dca25d" sw={5} strokeDasharray="9 4" />
      <Oval x={75} y={62} rx={62} ry={13} fill="#4d2e14" />
      <Shape d={body} fill={url(`${p}a`)} stroke="#6b3f1c" sw={2.4} />
      <Clip id={`${p}b`} shape={body}>
        {times(5, (row) => (
          <Line
            d={Array.from(
              { length: 15 },
              (_, at) => path`M${10 * at + (row % 2 ? 5 : 0)} ${80 + 11 * row}q5-7 10 0`,
            ).join('')}
            stroke="#6b3f1c"
            sw={2.4}
            o={0.65}
          />
        ))}
        <Line
          d="M30 66Q32 104 46 130M52 70V132M75 72V134M98 70V132M120 66Q118 104 104 130"
          stroke="#ffe0ab"
          sw={1.6}
          o={0.5}
        />
      </Clip>
      <Line d="M13 62Q75 88 137 62" stroke="#6b3f1c" sw={11} />
      <Line d="M13 62Q75 88 137 62" stroke="#eebb78" sw={7} strokeDasharray="10 4" />
      <Line d="M28 84Q30 102 40 114" stroke="#fff" sw={4} o={0.35} />
    </svg>
  )
})
