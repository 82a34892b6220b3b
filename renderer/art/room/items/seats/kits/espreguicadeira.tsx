/*
 * Draws a striped deck chair at an angle, with a green coconut beside it. Depth is faked by one
 * fixed offset: the far frame is the near frame moved by it, and the canvas is cut into bands
 * along it. The far frame is painted first, then the crossbars and canvas, and the near frame
 * last.
 */
import { At, Box, GroundShadow, Line, Oval, path, Shape, times } from '../../../../kit/index.ts'
import { darker, inked, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Flower } from '../../../blocks/garden.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * An odd count gives both outer edges the stripe colour, since even bands take it.
 */
const STRIPES = 5
/** From the near side of the chair to the far one. */
const DEPTH = { x: 17, y: -12 }

/** The canvas between two of its lengthwise lines, 0 being its near edge and 1 its far one. */
function stripePath(near: number, far: number): string {
  // For the first of five bands, 0 to 0.2, this step is 3.4 right and 2.4 up.
  const across = path`l${DEPTH.x * (far - near)} ${DEPTH.y * (far - near)}`
  // Runs down the near edge, steps across, then retraces the same curve backwards. The first band
  // starts at -42 -47 and the second at -38.6 -49.4, where the first one's far edge ends, so the
  // bands meet without a gap.
  return path`M${DEPTH.x * near - 42} ${DEPTH.y * near - 47}l15 27q3 6 10 6h41${across}h-41q-7 0-10-6l-15-27Z`
}

/**
 * Joined with ARM into one path for both frames. The crossbars start at its ends and repeat 17 and
 * -12 as literals, so they must follow any change to DEPTH.
 */
const RAIL = 'M-43-48L-24-13H25'
const ARM = 'M-33-29H-9V-13'

export function EspreguicadeiraArt({ c: [stripe, canvas, wood], uid }: RoomArtProps) {
  return (
    <At {...SLOT_ANCHOR.assento}>
      <Lighting uid={uid} colors={['#65a30d']} />
      <GroundShadow cx={1} cy={-4} rx={44} ry={6} />
      <At {...DEPTH}>
        <Rod d={`${RAIL}${ARM}M17-13l4 16M-20-13l-4 17`} color={darker(wood, 0.15)} sw={2.2} />
      </At>
      <Rod d="M-37-36L-40-13H-24M-43-48l17-12M25-13l17-12" color={darker(wood, 0.1)} sw={2.2} />
      {times(STRIPES, (band) => (
        <Shape
          d={stripePath(band / STRIPES, (band + 1) / STRIPES)}
          {...inked(band % 2 ? canvas : stripe, 0.25)}
        />
      ))}
      <Shape d="M-27-20q3 6 10 6l17-12q-7 0-10-6Z" fill="#000" o={0.12} />
      <Box x={-40} y={-50.6} w={20} h={8} r={4} turn={-35} {...inked(canvas, 0.4)} />
      <Line d="M-36.6-46.6l4.2 6M-27.6-52.8l4.2 6" stroke={stripe} sw={0.9} />
      <Rod d={`M-22-13l-5 12.4M17-13l4 12.4${RAIL}${ARM}`} color={wood} sw={2.4} />
      <Line d="M-33-29h0M-23-13h0M-9-13h0M17-13h0" stroke="#fde68a" sw={1.2} />
      {/* A green coconut, within reach */}
      <At x={-3} y={1}>
        <Shape d="M31-12C25-7 29 0 35 0S45-7 39-12Z" {...lit(uid, '#65a30d')} />
        <Oval x={35} y={-12} rx={4.2} ry={1.3} {...inked('#fef9c3', 0.3)} />
        <Line d="M36-12l2.4-5l4-.4" stroke="#facc15" sw={1} />
        <Flower x={30.4} y={-9.4} r={2.8} color="#fb7185" />
      </At>
    </At>
  )
}
