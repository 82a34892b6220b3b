/*
 * Draws a corner tree with a door, a window, lanterns, toadstools and flying fairies as animated
 * SVG. ArvoreFadasArt takes three colours and a uid, defines the gradients its parts refer to, and
 * paints from back to front, so the order of the elements decides what hides what. The tables hold
 * coordinates in the tree's own space, with the ground at y 0 and height running negative. The
 * component maps over them, and tuftPath turns one radius into a scalloped outline for the crown.
 * Motion is declared in the markup, and no state is kept here.
 */
import {
  AnimMotion,
  At,
  BothSides,
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  GroundShadow,
  Line,
  Linear,
  Oval,
  path,
  polar,
  Radial,
  RisingMote,
  Scaling,
  seriesPath,
  Shape,
  starPath,
  times,
  url,
} from '../../../../kit/index.ts'
import { darker, Halo, inked, lighter } from '../../../blocks/finish.tsx'
import { Flower } from '../../../blocks/garden.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

const TRUNK =
  'M-21 0Q-11-3-10-14Q-7-30-9-40Q-12-48-20-54L-15-57Q-8-52-4-47L-2-60H3L4-47Q9-53 16-57L20-53Q11-47 9-39Q7-28 11-14Q12-3 22 0Q14 2 8 0H-8Q-14 2-21 0Z'
/** The crown's tufts from back to front: place, radius and how much light each gets. */
const TUFTS = [
  [-17, -58, 9.6, -0.42],
  [17, -58, 9.6, -0.45],
  [0, -60, 12, -0.48],
  [14, -69, 11, -0.25],
  [-14, -69, 11, -0.12],
  [1, -75, 11, 0],
  [-4, -65, 8, -0.05],
  [8, -63, 7, -0.18],
]
/**
 * Each centre lies on a tuft: [-19, -70] is about 5 units from the tuft at [-14, -69], whose
 * radius is 11. Moving a tuft can leave a flower hanging in the air.
 */
const BLOSSOMS = [
  [-19, -70],
  [-8, -78],
  [6, -80],
  [18, -71],
  [-3, -66],
  [10, -63],
  [-20, -57],
  [21, -58],
]
/**
 * Hanging point, then the drop of the string. The string starts 2 units above the point, so the
 * first runs from y -53 to -51 + 8 = -43, and its upper end stays hidden behind the crown, which
 * is painted later.
 */
const LANTERNS = [
  [-23, -51, 8],
  [-14, -50, 4],
  [15, -50, 11],
  [24, -51, 4],
]
/**
 * Routes are closed curves, so a repeated flight meets its own start without a jump. They use the
 * tree's coordinates, which works because a fairy is drawn around the origin.
 */
const FAIRIES = [
  { dress: '#f472b6', route: 'M-21-30C-26-42-8-44-14-32S-18-18-21-30Z', seconds: 7 },
  { dress: '#a78bfa', route: 'M21-24C26-34 14-36 17-26S19-14 21-24Z', seconds: 6 },
  { dress: '#38bdf8', route: 'M-18-79C-6-86 26-82 20-74S-26-66-18-79Z', seconds: 12 },
]

function tuftPath(r: number): string {
  const lobes = seriesPath(9, (lobe) => {
    // Nine steps of 40 degrees: lobe 0 ends at 40 and lobe 8 at 360, back on the starting point
    // (r, 0).
    const [x, y] = polar(r, 40 * lobe + 40)
    // Neighbouring points lie 2r sin 20, about 0.68r, apart. The arc radius has to exceed half of
    // that, 0.34r, or SVG enlarges it to fit; a value closer to 0.34 gives rounder lobes.
    return path`A${0.42 * r} ${0.42 * r} 0 0 1 ${x} ${y}`
  })
  return `M${r} 0${lobes}Z`
}

function Fairy({ dress, light }: { dress: string; light: string }) {
  // The wings come first so that the body covers their roots. Squeezing only their width to 0.45
  // and back in 0.4 seconds reads as a flutter.
  return (
    <>
      <Scaling v="1 1;.45 1;1 1" d={0.4}>
        <BothSides>
          <Shape d="M0 0C1-6 7-5 3.4-.4C5.6 3 1 3.4 0 0Z" fill="#f0f9ff" stroke={dress} sw={0.2} o={0.9} />
        </BothSides>
      </Scaling>
      <Line d="M-.5 3l-.4 1.8M.5 3l.8 1.6M0 0l2.4-.8" stroke="#fcd9b8" sw={0.5} />
      <Shape d="M0-1.4L2 3.2H-2Z" fill={dress} />
      <Dot y={-2.2} r={1.3} fill="#fcd9b8" />
      <Shape d="M-1.4-2q0-2 1.4-2q-.8-1.4.4-1.4T.8-3.8q.8.6.6 1.8q-1.4-1.6-2.8 0Z" fill="#b45309" />
      <Shape d={starPath(3, -1.4, 1.1)} fill={light} />
    </>
  )
}

/**
 * The foot of the stem sits at the local origin, so y is the ground line and scaling leaves the
 * toadstool standing on it.
 */
function Toadstool(place: { x: number; y: number; scale: number }) {
  return (
    <At {...place}>
      <Box x={-1.3} y={-4.6} w={2.6} h={4.8} r={1.1} {...inked('#fef3c7', 0.3)} />
      <Shape d="M-4.6-4q.6-4.6 4.6-4.6T4.6-4Q0-2.8-4.6-4Z" {...inked('#f43f5e', 0.35)} />
      <Line d="M-2.2-5.4h0M.2-7h0M2.4-5.2h0" stroke="#fff" sw={1.2} />
    </At>
  )
}

export function ArvoreFadasArt({ c: [bark, leaves, light], uid }: RoomArtProps) {
  // Must match the id of the radial gradient below. The uid prefix keeps two trees on one page
  // from sharing ids.
  const spark = url(`${uid}-spark`)
  // Tufts turn 17 degrees more each time, so their lobes, which repeat every 40, don't line up.
  // Their light values are zero or negative, hence the sign change: -0.42 becomes darker by 0.42.
  // The six motes begin between 0 and -3.5 seconds into a 4 second climb, which spreads them out
  // from the first frame.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Linear id={`${uid}-bark`} dir="right" stops={[bark, lighter(bark, 0.22), bark, darker(bark, 0.3)]} />
      <Radial id={`${uid}-spark`} stops={glowStops(light, 0.8)} />
      <GroundShadow cx={0} cy={0} rx={28} />
      <Halo id={`${uid}-aura`} y={-54} r={34} color={light} o={0.7} pulse={5} />
      <Oval y={-0.6} rx={26} ry={3} {...inked(darker(leaves, 0.3))} />
      <Shape d={TRUNK} {...inked(bark)} fill={url(`${uid}-bark`)} />
      <Line
        d="M-6-40q2 8-1 18M6-41q-2 6-.6 12M8-14q1 7 5 11M-8-11q-1 5-5 8"
        stroke={darker(bark, 0.35)}
        sw={0.5}
      />
      {/* Somebody lives here: a door, a window and shelves of fungus for stairs */}
      <Dot y={-8} r={11} fill={spark} o={0.6} />
      <Shape d="M-5.6 0V-10a5.6 5.6 0 0 1 11.2 0V0Z" fill={light} stroke="#a8a29e" sw={1.3} />
      <Shape d="M-4.8 0V-10Q-4.4-14.6 1.4-14.6V.8Z" {...inked('#14b8a6', 0.35)} />
      <Line d="M-2.8-13V0M-.8-14V.2" stroke="#0f766e" sw={0.3} />
      <Dot x={0.2} y={-6.4} r={0.7} fill={light} />
      <Dot y={-30} r={8} fill={spark}>
        <Fade v={[1, 0.5, 1]} d={3} />
      </Dot>
      <Dot y={-30} r={3.7} fill={light} stroke={darker(bark)} sw={1} />
      <Shape d="M-3.6-30h7.2M0-33.6v7.2" stroke={darker(bark)} sw={0.6} />
      <Line d="M-4.4-25.6h8.8" stroke="#f472b6" sw={1.7} strokeDasharray="0 2.2" />
      {each(
        [
          [10.6, -12],
          [9, -18],
          [7.6, -24],
        ],
        ([x, y]) => (
          <Shape d={`M${x - 2.6} ${y}q3-3.4 6 0Z`} {...inked('#fdba74', 0.3)} />
        ),
      )}
      {each(LANTERNS, ([x, y, drop], lantern) => (
        <SwayGroup x={x} y={y} deg={6} dur={3 + 0.4 * lantern} begin={-lantern}>
          <Line d={`M${x} ${y - 2}v${drop + 2}`} stroke={darker(leaves, 0.35)} sw={0.45} />
          <At x={x} y={y + drop}>
            <Dot y={2.6} r={5.6} fill={spark} />
            <Dot y={3.2} r={1.5} fill={light} />
            <Shape d="M-2.6 3q0-3.4 2.6-3.4T2.6 3L1.2 2L0 3L-1.2 2Z" {...inked('#f0abfc', 0.25)} />
          </At>
        </SwayGroup>
      ))}
      <SwayGroup x={0} y={-40} deg={1} dur={7}>
        {each(TUFTS, ([x, y, r, sun], tuft) => (
          <At x={x} y={y}>
            <Shape
              d={tuftPath(r)}
              turn={17 * tuft}
              fill={darker(leaves, -sun)}
              stroke={darker(leaves, 0.55)}
              sw={0.35}
            />
            <Line
              d={path`M${-0.6 * r} ${-0.3 * r}q1 -2.4 3 -1.4q1 -2.4 3.4 -1.4M${0.1 * r} ${0.3 * r}q1.4 1.4 2.8 0`}
              stroke={lighter(leaves, 0.45)}
              sw={0.6}
              o={0.7}
            />
          </At>
        ))}
        {each(BLOSSOMS, ([x, y], blossom) => (
          <>
            <Dot x={x} y={y} r={4.6} fill={spark}>
              <Fade v={[1, 0.1, 1]} d={3} b={0.4 * blossom} />
            </Dot>
            <Flower x={x} y={y} r={2.1} color={blossom % 2 ? '#fbcfe8' : '#fdf4ff'} heart={light} />
          </>
        ))}
      </SwayGroup>
      <Toadstool x={-19} y={0} scale={1.1} />
      <Toadstool x={-13} y={1.6} scale={0.65} />
      <Toadstool x={20} y={0.6} scale={0.85} />
      {each(FAIRIES, ({ dress, route, seconds }) => (
        <g>
          <AnimMotion path={route} d={seconds} />
          <Dot r={7} fill={spark} />
          <Fairy dress={dress} light={light} />
        </g>
      ))}
      {times(6, (mote) => (
        <RisingMote
          x={-24 + 9.4 * mote}
          y={-6 - 8 * (mote % 3)}
          r={0.6}
          rise={20}
          drift={2}
          fill={light}
          dur={4}
          begin={-0.7 * mote}
        />
      ))}
    </At>
  )
}
