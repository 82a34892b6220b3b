/*
 * Draws six built walls: wainscot, concrete, space station, tartan, ship planks and paper screens.
 * Each rests on a fixed grid over a surface of 240 by 104, with loops repeating a module and
 * full-width bands covering the joins afterwards. Fine detail comes from drawing one path twice or
 * from low opacities over the palette colours. Animation is limited to the station's lights, and
 * two walls define gradients whose ids carry uid so that several drawings can share a page.
 */
import {
  At,
  Box,
  Dot,
  each,
  Fade,
  Linear,
  Oval,
  Radial,
  seriesPath,
  Shape,
  sinHash,
  times,
  url,
} from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import { wavePath } from '../../blocks/pattern-paths.ts'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * Puts 21 grooves at x 0 to 240, from just under the rail down to the skirting at 98.
 */
const WAINSCOT_GROOVES = seriesPath(21, (groove) => `M${12 * groove} 62V98`)

/**
 * The stripes are 8 wide on a step of 16, so the last fills 232 to 240, and they stop at 56, where
 * the wood begins. The rail from 54 covers that join. Drawing the grooves again in faint white,
 * 1.2 to the right, gives each a lit edge.
 */
export function ParedeNogueiraArt({ c: [wood, paint, darkWood] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={paint} />
      <Shape d={seriesPath(15, (stripe) => `M${16 * stripe + 8} 0h8v56h-8Z`)} fill="#fff" o={0.03} />
      <Box y={56} w={240} h={48} fill={wood} />
      <Shape d={WAINSCOT_GROOVES} stroke={darkWood} />
      <Shape d={WAINSCOT_GROOVES} stroke="#fff" sw={0.5} o={0.12} transform="translate(1.2)" />
      <Box y={54} w={240} h={6} fill={wood} />
      <Box y={54} w={240} h={1.4} fill="#fff" o={0.2} />
      <Box y={59} w={240} h={1.2} fill={darkWood} />
      <Box y={98} w={240} h={6} fill={darkWood} />
    </g>
  )
}

/**
 * Offsets inside one slab of 48 by 35, kept symmetric: 8 from either side and 7 from top and
 * bottom. A new slab size needs new offsets here.
 */
const TIE_HOLES = [
  [8, 7],
  [40, 7],
  [8, 28],
  [40, 28],
] as const

/**
 * Five columns and three rows of slabs give 60 holes; the last hole of the last slab lands at 232,
 * 98. The joint lines are written out for the same 48 by 35 grid and must move with it.
 */
export function ParedeConcretoArt({ c: [concrete, shade, joint], uid }: RoomArtProps) {
  return (
    <g>
      <Linear id={`${uid}cc`} dir="diagonal" stops={[concrete, shade]} />
      <WallBand fill={url(`${uid}cc`)} />
      {times(18, (blotch) => (
        <Oval
          x={240 * sinHash(blotch)}
          y={104 * sinHash(blotch + 20)}
          rx={6 + 16 * sinHash(blotch + 4)}
          ry={3 + 8 * sinHash(blotch + 9)}
          fill={blotch % 2 ? joint : '#fff'}
          o={0.06}
        />
      ))}
      <Shape d="M48 0V104M96 0V104M144 0V104M192 0V104M0 35H240M0 70H240" stroke={joint} sw={0.6} o={0.45} />
      <g fill={joint} opacity={0.55}>
        {times(5, (col) =>
          times(3, (row) => each(TIE_HOLES, ([x, y]) => <Dot x={48 * col + x} y={35 * row + y} r={1.2} />)),
        )}
      </g>
    </g>
  )
}

/**
 * Bolts sit 4 units in from the panel edges: 6 and 42 across, 8 and 30 in the upper panel, 54 and
 * 92 in the lower. Modules 0, 2 and 4 also get vents. The red lamps start at 0.3, 1.1 and 1.9, so
 * they don't blink together.
 */
export function ParedeEstacaoArt({ c: [hull, trim, light] }: RoomArtProps) {
  // Shared by both panels of a module and spread last, so a y or h added here would override
  // theirs. The white fill replaces the trim colour inherited from the group, and fillOpacity on
  // each box leaves the outline at full strength.
  const panel = { x: 2, w: 44, r: 3, fill: '#fff', stroke: trim, sw: 0.8 }
  return (
    <g>
      <WallBand fill={hull} />
      {times(5, (module) => (
        <At x={48 * module} fill={trim}>
          <Box y={4} h={30} fillOpacity={0.12} {...panel} />
          <Box y={50} h={46} fillOpacity={0.08} {...panel} />
          {each([6, 42], (x) => each([8, 30, 54, 92], (y) => <Dot x={x} y={y} r={0.8} />))}
          {module % 2 === 0 &&
            times(4, (vent) => <Box x={12} y={62 + 5 * vent} w={24} h={2} r={1} o={0.6} />)}
        </At>
      ))}
      <Box y={38} w={240} h={8} fill={trim} o={0.55} />
      <Box y={41} w={240} h={2} fill={light}>
        <Fade v={[0.4, 1, 0.4]} d={3} />
      </Box>
      {each([30, 110, 190], (x) => (
        <Dot x={x} y={42} r={1.4} fill="#f43f5e">
          <Fade v={[1, 0.2, 1]} d={1.4} begin={x / 100} />
        </Dot>
      ))}
      <Box y={98} w={240} h={6} fill={trim} />
    </g>
  )
}

/** A tartan. */
export function ParedeInvernoArt({ c: [cloth, band, thread] }: RoomArtProps) {
  // Repeats a vertical line every 28 units from the given x: 12 gives 12, 40 and so on up to 236.
  // Bands and threads differ just in this offset and in stroke.
  const down = (x: number) => seriesPath(9, (line) => `M${28 * line + x} 0V104`)
  // Four lines cover the height. For 23 the last falls at 107, below the wall.
  const across = (y: number) => seriesPath(4, (line) => `M0 ${28 * line + y}H240`)
  return (
    <g>
      <WallBand fill={cloth} />
      {/* As one path, the crossings would not come out darker. */}
      {each([down(12), across(12)], (bands) => (
        <Shape d={bands} stroke={band} sw={12} o={0.45} />
      ))}
      {each([down(23), across(23)], (lines) => (
        <Shape d={lines} stroke={thread} sw={0.8} o={0.6} />
      ))}
      <Shape d={down(12)} stroke="#000" sw={0.5} strokeDasharray="2 2" o={0.2} />
    </g>
  )
}

/**
 * Dips to 85 at x 60, then the mirrored control point lifts it to 71 at x 180. It is stroked
 * twice, and the darker dashes on top make the strands.
 */
const ROPE = 'M0 78Q60 92 120 78T240 78'

/**
 * Plank joints are staggered by 37 per row and wrapped at 240: plank 0 has them at 4, 74, 144 and
 * 214, plank 1 at 41, 111, 181 and 11. Rivets are one dot turned in steps of 60 degrees about the
 * porthole's centre, at 9.6, on the brass ring between radius 8 and 11.
 */
export function ParedeNavioArt({ c: [wood, darkWood, brass] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={wood} />
      {times(13, (plank) => (
        <At y={8 * plank}>
          <Box w={240} h={7.4} fill={plank % 2 ? darkWood : wood} />
          <Shape d="M0 7.6H240" stroke="#1c1208" sw={0.6} o={0.6} />
          <Shape
            d={seriesPath(4, (joint) => `M${((70 * joint + 37 * plank) % 240) + 4} 0v7.4`)}
            stroke="#1c1208"
            sw={0.5}
            o={0.5}
          />
        </At>
      ))}
      {each([30, 120, 210], (x) => (
        <At x={x - 5}>
          <Box w={10} h={104} fill="#3a2414" />
          <Box w={2} h={104} fill="#fff" o={0.08} />
        </At>
      ))}
      {each([75, 165], (x) => (
        <At x={x} y={40}>
          <Dot r={11} fill={brass} />
          <Dot r={8} fill="#1e3a5f" />
          <Shape d={wavePath(-8, 4, 1, 16, 1.2)} stroke="#60a5fa" sw={0.8} o={0.6} />
          <Shape d="M-5-4A6 6 0 0 1-1-7" stroke="#fff" o={0.5} />
          {times(6, (rivet) => (
            <Dot x={9.6} r={0.7} turn={[60 * rivet, 0, 0]} fill="#7c5a12" />
          ))}
        </At>
      ))}
      <Shape d={ROPE} stroke="#c8a265" sw={2} />
      <Shape d={ROPE} stroke="#7c5a2a" sw={2} strokeDasharray="1.4 2" />
    </g>
  )
}

/**
 * The bamboo shadow is painted before the bars, so it seems to fall on the paper behind them. Its
 * opacity is on the group, which keeps stems and leaves from darkening where they overlap. Every
 * fourth upright is thick, at 0, 80, 160 and 240, which divides the lattice into three screens.
 * The wooden base from 78 hides the lower ends of the bars.
 */
export function ParedeShojiArt({ c: [paper, wood], uid, variant }: RoomArtProps) {
  // Lights the paper from within and deepens the shadow; any other variant gives the plain screen.
  const lit = variant === 'lanterna'
  return (
    <g>
      <Radial id={`${uid}paper`} cy={0.45} r={0.7} stops={[lit ? '#fff4d6' : '#fffdf6', paper]} />
      <WallBand fill={url(`${uid}paper`)} />
      <g fill="#3f4a2a" opacity={lit ? 0.22 : 0.12}>
        <Shape d="M200 0V80M206 0V80" stroke="#3f4a2a" sw={2.4} />
        {each([14, 26, 40, 56], (y, leaf) => (
          <At x={203} y={y} scale={[leaf % 2 ? 1 : -1, 1]}>
            <Shape d="M4 0Q13-2 20 4Q11 4 4 0Z" />
          </At>
        ))}
      </g>
      {times(13, (bar) => (
        <Shape d={`M${20 * bar} 0V80`} stroke={wood} sw={bar % 4 ? 1.2 : 3} />
      ))}
      {times(4, (bar) => (
        <Shape d={`M0 ${20 * bar}H240`} stroke={wood} sw={bar ? 1.2 : 3} />
      ))}
      <Box y={78} w={240} h={26} fill={wood} />
      {times(6, (panel) => (
        <Box x={40 * panel + 3} y={82} w={34} h={18} fill="#000" o={0.12} />
      ))}
      <Box y={78} w={240} h={1.4} fill="#fff" o={0.2} />
    </g>
  )
}
