/*
 * Draws raw materials in a square of 20 units. Gems, rocks, ores and logs have one shape per
 * family and differ in colour, while the fossils share a slab and differ in what is pressed into
 * it. MaterialIcon takes any string and calls the matching function in DRAWINGS, looking at own
 * keys only, so that an inherited name such as 'toString' finds nothing. An id that begins with
 * 'fossil_' but has no entry still gets the bare slab.
 */
import type { ReactNode } from 'react'
import { At, Box, each, Line, Oval, Shape } from '#art/kit/index.ts'
import type { MaterialId } from '#shared/world/farm/goods/materials.ts'
import { Drawing, lineOf, shadeOf, Shine, Solid } from './drawing.tsx'

/**
 * The white facet line runs from 1.8 to 18.2, just inside the corners at 1.4 and 18.6, so it
 * doesn't cut through the dark outline.
 */
const Gem = ({ color }: { color: string }) => (
  <>
    <Solid d="M5.6 3H14.4L18.6 8L10 18.2L1.4 8Z" fill={color} sw={1.1} />
    <Shape d="M18.6 8L10 18.2L13.2 8Z" fill={shadeOf(color)} />
    <Shape d="M5.6 3L6.8 8H1.4Z" fill="#fff" o={0.35} />
    <Line
      d="M1.8 8H18.2M5.8 3.2L6.8 8L10 17.6L13.2 8L14.2 3.2M6.8 8L10 3.4L13.2 8"
      stroke="#fff"
      sw={0.7}
      o={0.8}
    />
  </>
)

/**
 * The light is translucent white, so it works on whatever colour is passed in. Children come last
 * and are not dulled by the shade.
 */
const Rock = ({ color, children }: { color: string; children?: ReactNode }) => (
  <>
    <Solid d="M4.4 5.4L9.4 2.8L15 4.2L18.4 9.6L17 15.6L10.4 17.6L3.8 16.2L1.6 10.8Z" fill={color} />
    <Shape d="M17 15.6L10.4 17.6L3.8 16.2L6.4 12.6L13 13.2L18.2 9.8Z" fill={shadeOf(color)} />
    <Shape d="M4.4 5.4L9.4 2.8L15 4.2L11.4 6.6L6.4 7.8Z" fill="#fff" o={0.28} />
    {children}
  </>
)

/**
 * These must stay inside the outline of Rock, about 2 to 18 across, since nothing clips them.
 */
const NUGGETS = [
  'M5 7.4L8 6.2L9.6 8.6L7.4 10.8L4.6 9.8Z',
  'M11.4 9.4L14.6 8.8L15.4 11.6L12.4 12.8Z',
  'M7.2 12.8L9.8 12.2L10.8 14.4L8.2 15.4Z',
]

/**
 * The stone is the same grey for each ore, and only the nuggets carry the metal's colour. The
 * white gleams lie on the first two nuggets and have to move along with them.
 */
const Ore = ({ metal }: { metal: string }) => (
  <Rock color="#7d7a73">
    {each(NUGGETS, (d) => (
      <Solid d={d} fill={metal} sw={0.7} />
    ))}
    <Line d="M5.8 8.2L7.6 7.4M12.2 10.2L13.8 9.8" stroke="#fff" sw={0.7} o={0.7} />
  </Rock>
)

/**
 * The cut end is as tall as the trunk (10 ± 4.6 is 5.4 to 14.6) and is painted after it, so it
 * hides the trunk's flat left edge.
 */
const Log = ({ bark, end }: { bark: string; end: string }) => (
  <>
    <Solid d="M5 5.4H16.2Q18.6 7.6 18.6 10T16.2 14.6H5Z" fill={bark} />
    <Shape d="M5 12H18.2Q17.6 13.4 16.2 14.6H5Z" fill={shadeOf(bark)} />
    <Line d="M10.2 7.4H14.6M11.6 10.6H16.4" stroke={lineOf(bark)} sw={0.8} />
    <Oval x={5} y={10} rx={3.4} ry={4.6} fill={end} stroke={lineOf(bark)} sw={1} />
    <Oval x={5} y={10} rx={1.9} ry={2.8} stroke={lineOf(end)} sw={0.6} />
    <Oval x={5} y={10} rx={0.6} ry={1} fill={lineOf(end)} />
  </>
)

const BONE = '#f2ecd8'
/**
 * Serves for the slab's edge, its shade and the marks in it, so that they look like one stone.
 */
const IMPRINT = '#7a7262'

/** A stone slab; its children are what is pressed into it. */
const Fossil = ({ children }: { children?: ReactNode }) => (
  <>
    <Shape
      d="M4 2.6L15.6 2L18.4 6.4L17.8 16L13.4 18.2L3.4 17.4L1.6 12.6L2 5.4Z"
      fill="#b8ad98"
      stroke={IMPRINT}
      sw={1.1}
    />
    <Shape d="M17.8 16L13.4 18.2L3.4 17.4L2.4 14.8L14 15.4L18 11Z" fill={IMPRINT} o={0.3} />
    {children}
  </>
)

/**
 * Functions, so that only the picture asked for is built. The Record type makes the compiler ask
 * for one for each MaterialId.
 */
const DRAWINGS: Record<MaterialId, () => ReactNode> = {
  // The light middle blade comes after the two dark ones and overlaps them at the foot, and the
  // band comes last, as it ties all three.
  fibra: () => (
    <>
      {each(
        [
          ['M8.6 18.6C6 12.6 4 8 2 4.4C6.6 7 9.4 11.6 10.4 18.6Z', '#4a9a34'],
          ['M11.4 18.6C14 12.6 16 8 18 4.4C13.4 7 10.6 11.6 9.6 18.6Z', '#4a9a34'],
          ['M8.4 18.6C7.4 12 8.2 6 10 1.2C11.8 6 12.6 12 11.6 18.6Z', '#6fc43e'],
        ],
        ([d, green]) => (
          <Solid d={d} fill={green} sw={1} />
        ),
      )}
      <Box x={6.4} y={12.6} w={7.2} h={2.8} r={1.2} fill="#c9a35a" stroke={lineOf('#c9a35a')} sw={0.9} />
    </>
  ),
  madeira: () => <Log bark="#b47a43" end="#e8c48f" />,
  madeiraBoa: () => <Log bark="#8a4b23" end="#d39a5d" />,
  pedra: () => <Rock color="#a9a9a0" />,
  cobre: () => <Ore metal="#e0773a" />,
  ferro: () => <Ore metal="#d9e2ea" />,
  ouro: () => <Ore metal="#ffd23f" />,
  iridio: () => <Ore metal="#b46bff" />,
  // The cords are painted after the loose straws, so they seem to hold the bale together.
  feno: () => (
    <>
      <Box x={3} y={5} w={14} h={10} r={2} fill="#e8c95a" stroke="#a88a2c" sw={1.2} />
      <Line
        d="M5 7.4L6.6 6.6M9 8.8H11M13.6 6.8L15 7.6M5 13.2H6M9.2 12.2L10.8 13.2M14.2 12.6H15.2"
        stroke="#a88a2c"
        sw={0.7}
      />
      <Line d="M7.4 5V15M12.6 5V15M3 8.4H17M3 11.6H17" stroke="#a88a2c" sw={1} />
    </>
  ),
  calcario: () => <Rock color="#e8e4d8" />,
  ametista: () => <Gem color="#9b5de5" />,
  topazio: () => <Gem color="#ffb627" />,
  esmeralda: () => <Gem color="#25b86a" />,
  diamante: () => <Gem color="#bfefff" />,
  fossil_concha: () => (
    <Fossil>
      <Line
        d="M10.2 10.4C9.2 10.4 9 9 10 8.6C11.8 8 13.2 9.8 12.4 11.6C11.4 13.8 8.4 14 7 12C5.2 9.2 7 5.6 10.4 5.4C13.8 5.4 16 8.4 15.2 11.6"
        stroke={IMPRINT}
        sw={1.5}
      />
    </Fossil>
  ),
  // The veins have the colour of the slab, as if the stone showed through the leaf. If the fill in
  // Fossil changes, this stroke must change too.
  fossil_folha: () => (
    <Fossil>
      <Shape d="M5.4 14.6C4.8 8.4 8.6 5 15 5C15.4 11.2 11.6 15.2 5.4 14.6Z" fill={IMPRINT} />
      <Line
        d="M4.6 15.4L13 7M8.2 11.8V8.6M10.4 9.6V7M8.2 11.8H11.4M10.4 9.6H13.2"
        stroke="#b8ad98"
        sw={0.8}
      />
    </Fossil>
  ),
  // The bone is drawn lying flat and evenly around 0,0, so At can tilt it and set it on the middle
  // of the slab without shifting its centre.
  fossil_osso: () => (
    <Fossil>
      <At x={10} y={10} turn={-38}>
        <Shape
          d="M-3.6 -1.1H3.6C3.4 -3 5.8 -3.6 6.2 -1.6C7.4 -.8 7.4 .8 6.2 1.6C5.8 3.6 3.4 3 3.6 1.1H-3.6C-3.4 3 -5.8 3.6 -6.2 1.6C-7.4 .8 -7.4 -.8 -6.2 -1.6C-5.8 -3.6 -3.4 -3 -3.6 -1.1Z"
          fill={BONE}
          stroke={IMPRINT}
          sw={0.9}
        />
      </At>
    </Fossil>
  ),
  fossil_dente: () => (
    <Fossil>
      <Shape
        d="M5.2 6.6C7.6 4.4 12.4 4.2 14.8 5.8C15.4 10.4 12 15 6 16C8.4 13.2 8 9.6 5.2 6.6Z"
        fill={BONE}
        stroke={IMPRINT}
        sw={0.9}
      />
      <Line d="M7 8.4Q10.6 6.8 14.4 8.4M10.6 12.6Q12 11.2 12.4 9.8" stroke={IMPRINT} sw={0.7} />
    </Fossil>
  ),
  fossil_ovo: () => (
    <Fossil>
      <Oval x={10} y={10.2} rx={4.2} ry={5.4} fill="#d8cfb8" stroke={IMPRINT} sw={0.9} />
      <Line d="M7 11.6L8.8 10.2L10.2 12L11.8 10.4L13 11.4" stroke={IMPRINT} sw={0.8} />
      <Shine d="M7.8 9Q8 7.2 9.4 6.4" sw={0.9} />
    </Fossil>
  ),
}

/** An unknown id leaves the place empty. */
export const MaterialIcon = ({ m, size = 16 }: { m: string; size?: number }) => (
  <Drawing box={20} size={size}>
    {Object.hasOwn(DRAWINGS, m) ? DRAWINGS[m as MaterialId]() : m.startsWith('fossil_') && <Fossil />}
  </Drawing>
)
