/*
 * Draws a haunted tree with a glowing face, hanging pumpkin lanterns, circling bats, a ghost,
 * rising sparks and drifting mist. The whole scene is placed at a slot anchor, so coordinates are
 * relative to the foot of the tree and negative y goes up. Trunk, face and lanterns share one
 * swaying group, while bats, ghost, sparks and mist stay outside it and move on their own. The
 * bark, fire and halo ids are all built from the uid so that copies do not share them.
 */
import {
  AnimMotion,
  At,
  each,
  Fade,
  GroundShadow,
  Line,
  Linear,
  Oval,
  RisingMote,
  Shape,
  SIDES,
  Sliding,
  times,
  url,
} from '../../../../kit/index.ts'
import { darker, Halo, inked, lighter, Rod } from '../../../blocks/finish.tsx'
import { FlyingBat } from '../../../blocks/flying-bat.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * The outline runs around roots and branches as one closed shape, with branch tips such as (-25,
 * -62) and (19, -73). The twigs start from those same points, so moving a tip means moving its
 * twig too.
 */
const TRUNK =
  'M-24 0Q-14-2-12-9C-9-18-15-28-12-39Q-11-46-16-50Q-24-53-25-62Q-21-56-14-55Q-17-61-15-68Q-13-58-6-52Q-3-60-6-67Q-8-76-1-82Q-4-74 0-68Q3-62 3-54Q10-57 12-65Q13-71 19-73Q15-68 16-63Q21-62 25-66Q23-58 14-57Q10-50 11-42C14-30 8-20 12-10Q15-2 25 0Q15 2 9-3Q8 1 3 2L0-3Q-4 2-10 2L-8-3Q-15 2-24 0Z'
const TWIGS =
  'M-25-62c-2-6 4-8 4.6-4.6c.2 2-2.2 2-2.2.6M-15-68c1-6-6-9-7-5M-1-82c4-4 9 0 6 2.6c-1.4 1-2.8-.6-1.6-1.4M19-73c5-2 6-8 2-8c-2 0-2 2.6-.4 2.6M-5-68l-5-7l.4-5M0-68l6-5M25-66l2-5'
/**
 * Ends at (-24, -41) and (24, -45), where the component attaches the fingers and near where the
 * first two lanterns are tied.
 */
const ARMS = 'M-11-37Q-18-42-24-41M11-39Q18-46 24-45'
/**
 * One path holds two eyes and a jagged mouth, so a single fill and flicker covers them together.
 */
const FACE =
  'M-9.4-40Q-4-38.6-2-33.6Q-9-30.6-9.4-40ZM8.6-40Q3.4-38.6 1.4-33.6Q8.2-30.6 8.6-40ZM-8.6-28l3 3l2-2.4l3 3.2l3-3.2l2.2 2.4l3-3Q7.6-18 4.4-15.6l-1.8-3l-2.8 4.6l-2.6-4.6l-2 3Q-8-19-8.6-28Z'
/** Where each lantern is tied, and the length of its string. */
const LANTERNS = [
  [-22, -41, 5],
  [22, -45, 10],
  [-19, -54, 1.4],
  [20, -60, 3],
]

/**
 * The origin is the end of the string: the body is centred at y 3.6 with a half height of 3.6, so
 * its top touches 0. The id must differ for each lantern because it names that lantern's halo.
 */
function PumpkinLantern({ id, skin, light }: { id: string; skin: string; light: string }) {
  return (
    <>
      <Halo id={id} y={3.4} r={8} color={skin} o={0.65} />
      <Oval y={3.6} rx={4.4} ry={3.6} {...inked(skin, 0.35)} />
      <Oval y={3.6} rx={2} ry={3.6} stroke={darker(skin)} sw={0.3} />
      <Shape
        d="M-2.8 3.2l1-1.8l1 1.8ZM.8 3.2l1-1.8l1 1.8ZM-2.6 4.2Q0 5.4 2.6 4.2Q0 8-2.6 4.2Z"
        fill={light}
      />
      <Line d="M0 0v-.8" stroke="#4d7c0f" sw={1.1} />
    </>
  )
}

function Ghost() {
  return (
    <Sliding v="0 0;1.4-3;0 0" d={3.6} ease>
      <Shape d="M-4 0C-4-7 4-7 4 0Q4 3 6 5Q3 6 2 4.4Q.6 6.4-.8 4.6Q-2.6 6.4-4 4Z" fill="#f1f5f9" o={0.92} />
      <Line d="M-2-1.8v.6M.8-1.8v.6" stroke="#1e1b4b" sw={1} />
      <Oval x={-0.6} y={1} rx={0.7} ry={0.9} fill="#1e1b4b" />
    </Sliding>
  )
}

export function ArvoreAssombradaArt({ c: [bark, ember, light], uid }: RoomArtProps) {
  // Twigs and arms are painted before the trunk, which hides their joints. Each lantern swings
  // about its knot inside the swaying tree, so string and pumpkin follow the branch; the first,
  // tied at y -41 with a string of 5, hangs at -36. Periods grow by 0.5 s per lantern to keep them
  // from swinging in unison. The bats share an 8 second path with offsets 4 seconds apart, which
  // puts them on opposite halves. For the mist, a side of 1 and a side of -1 slide in opposite
  // directions.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Linear
        id={`${uid}-bark`}
        dir="right"
        stops={[lighter(bark, 0.25), lighter(bark, 0.08), darker(bark, 0.3)]}
      />
      <Linear id={`${uid}-fire`} stops={[light, light, ember]} />
      <GroundShadow cx={0} cy={-0.5} rx={27} />
      <Halo id={`${uid}-aura`} y={-56} r={33} color="#c084fc" o={0.95} pulse={5} />
      <SwayGroup x={0} y={0} deg={1} dur={6}>
        <Rod d={TWIGS} color={bark} sw={0.7} />
        <Rod d={ARMS} color={bark} sw={2.4} />
        <Rod d="M-24-41l-3-3m3 3l-3.6 1M24-45l2-4m-2 4l3.6 0" color={bark} sw={0.9} />
        <Shape d={TRUNK} fill={url(`${uid}-bark`)} stroke="#b9a2e8" sw={0.6} />
        <Line
          d="M-8-45q0-3-2-6M0-44q-2-7 0-14M6-44q0-6 4-10M-7-13q0 5-5 9M-1-10q1 2-1 5M6-12q1 5 5 8"
          stroke={lighter(bark, 0.3)}
          sw={0.5}
        />
        <Halo id={`${uid}-glow`} y={-28} r={17} color={ember} o={0.5} pulse={1.8} />
        <Shape d={FACE} fill={url(`${uid}-fire`)} stroke={ember} sw={0.5}>
          <Fade v={[1, 0.8, 1, 0.9, 1]} d={1.6} />
        </Shape>
        <Sliding v="0 0;-1 0;-1 0;1 0;1 0;0 0" d={7}>
          <Line d="M-5.8-36v1.4M5-36v1.4" stroke={bark} sw={1.4} />
        </Sliding>
        {each(LANTERNS, ([x, y, drop], lantern) => (
          <SwayGroup x={x} y={y} deg={7} dur={2.8 + 0.5 * lantern} begin={-lantern}>
            <Line d={`M${x} ${y}v${drop}`} stroke="#e7e5e4" sw={0.4} />
            <At x={x} y={y + drop} scale={lantern < 2 ? 1 : 0.72}>
              <PumpkinLantern id={`${uid}-lantern-${lantern}`} skin={ember} light={light} />
            </At>
          </SwayGroup>
        ))}
      </SwayGroup>
      {times(2, (bat) => (
        <g>
          <AnimMotion path="M-19-76C-19-88 19-86 19-78S-19-66-19-76Z" d={8} b={4 * bat} />
          <At scale={0.75}>
            <FlyingBat color="#3b0764" phase={0.2 * bat} />
          </At>
        </g>
      ))}
      <At x={-20} y={-15}>
        <Ghost />
      </At>
      {times(5, (spark) => (
        <RisingMote
          x={-16 + 9 * spark}
          y={-4 - 5 * (spark % 2)}
          r={0.6}
          rise={22}
          drift={3}
          fill={light}
          dur={3.4}
          begin={-0.7 * spark}
        />
      ))}
      {each(SIDES, (side) => (
        <Sliding v={`${-4 * side} 0;${4 * side} 0;${-4 * side} 0`} d={8} ease>
          <Line
            d={`M${4 * side} ${side - 1}h${17 * side}m${-9 * side} -2.4h${7 * side}`}
            stroke="#ddd6fe"
            sw={2.2}
            o={0.2}
          />
        </Sliding>
      ))}
    </At>
  )
}
