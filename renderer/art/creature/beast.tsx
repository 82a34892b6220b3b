/*
 * Draws the four-legged body plan in the box of 400 by 400 that `CreatureArt` sets up; horns and
 * eyes are laid over it there. Depth comes from the paint order: hind legs, trunk, armour, front
 * legs, mane, head and jaws. Paired parts are written for the right side and mirrored at x 200.
 */
import { BothSides, Dot, each, Line, Oval, Shape, times, type Point } from '../kit/index.ts'
import type { PlanProps } from './creature-art.tsx'
import { IVORY } from './pieces.tsx'

/**
 * Keep this odd: then the mane is symmetrical, with spike 7 upright in the middle and a spike of
 * the same kind at both ends.
 */
const MANE_SPIKES = 15

/**
 * Gives the corners of one triangle: a foot, the tip and the other foot.
 */
function maneSpike(index: number): Point[] {
  // Goes from 1.05 to 1.95 times pi. As y grows downwards in SVG, that is the upper arc from left
  // to right, and index 7 gives 1.5 pi, straight up.
  const angle = Math.PI * (1.05 + (0.9 * index) / (MANE_SPIKES - 1))
  const at = (turn: number, reach: number): Point => [
    200 + reach * Math.cos(turn),
    206 + reach * Math.sin(turn),
  ]
  // The feet at radius 74 stay hidden under the ring of radius 78 that is painted later. Odd
  // spikes are longer, so that they show between the even ones in front: spike 7 ends at (200, 206
  // - 140), which is (200, 66).
  return [at(angle - 0.13, 74), at(angle, index % 2 ? 140 : 118), at(angle + 0.13, 74)]
}

/** A maned predator, low on four legs. */
export function Beast({ colors, armour }: PlanProps) {
  const { dark, glow, paint } = colors
  // Props written after the spread win, which is how the front spikes get their thinner outline of
  // 3.
  const skin = { fill: paint('body'), stroke: dark, sw: 4 }
  return (
    <>
      <BothSides x={200}>
        <Shape
          d="M296 272Q352 276 350 318Q348 350 356 364Q356 376 342 376H306Q296 376 298 362Q304 330 282 308Z"
          {...skin}
        />
      </BothSides>
      <Oval x={200} y={262} rx={142} ry={84} {...skin} />
      <BothSides x={200}>
        <Line d="M312 236Q326 262 314 292M292 222Q308 256 296 300" stroke={dark} sw={4} o={0.3} />
      </BothSides>
      {armour && (
        <>
          <Shape d="M78 216Q200 150 322 216L312 262Q200 204 88 262Z" fill={dark} stroke={glow} sw={2} />
          <BothSides x={200}>
            {each([268, 298], (x) => (
              <Oval x={x} y={x === 268 ? 222 : 234} rx={5} ry={5} fill={paint('gold')} />
            ))}
          </BothSides>
        </>
      )}
      <BothSides x={200}>
        <Shape d="M228 276Q280 270 284 306Q282 340 288 364H232Q236 330 224 300Z" {...skin} />
        <Shape
          d="M228 362Q230 346 258 346Q288 346 292 362Q294 378 280 378H238Q226 378 228 362Z"
          fill={dark}
        />
        {each([240, 258, 276], (x) => (
          <Shape d={`M${x - 5} 370L${x} 386L${x + 5} 370Z`} fill={IVORY} stroke={dark} sw={1.5} />
        ))}
      </BothSides>
      {/* The dark ones stand behind, or they would cut into their neighbours. */}
      {times(
        MANE_SPIKES,
        (at) => at % 2 === 1 && <Shape d={maneSpike(at)} fill={dark} stroke={dark} sw={3} />,
      )}
      {times(MANE_SPIKES, (at) => at % 2 === 0 && <Shape d={maneSpike(at)} {...skin} sw={3} />)}
      {/* The spikes stand on a ring that is wider than the head. */}
      <Dot x={200} y={206} r={78} fill={dark} />
      <Oval x={200} y={212} rx={74} ry={64} {...skin} />
      <Shape d="M150 226Q200 208 250 226Q246 266 200 270Q154 266 150 226Z" fill={dark} />
      <Shape d="M178 258Q200 240 222 258Q212 266 200 266T178 258Z" fill={glow} o={0.45} />
      <Shape
        d="M152 227L161 240L170 224L179 238L188 221L200 236L212 221L221 238L230 224L239 240L248 227Q200 208 152 227Z"
        fill="#fff"
      />
      <BothSides x={200}>
        <Shape
          d="M236 262Q262 252 258 214Q274 244 258 266Q248 276 236 262Z"
          fill={IVORY}
          stroke={dark}
          sw={2.5}
        />
      </BothSides>
      <Shape d="M188 208Q200 202 212 208L203 217H197Z" fill={dark} />
    </>
  )
}
