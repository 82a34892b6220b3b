import { At, Box, GroundShadow, Line, Oval, path, Shape, times } from '../../../../kit/index.ts'
import { darker, inked, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Flower } from '../../../blocks/garden.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

const STRIPES = 5

/** The canvas between two of its lengthwise lines, 0 being its near edge and 1 its far one. */
function slingPath(near: number, far: number): string {
  const [x, y, farX, farY] = [20 * near, -5 * near, 20 * far, -5 * far]
  return path`M${x - 41} ${y - 54}C${x - 32} ${y - 14} ${x - 16} ${y - 10} ${x + 10} ${y - 22}L${farX + 10} ${farY - 22}C${farX - 16} ${farY - 10} ${farX - 32} ${farY - 14} ${farX - 41} ${farY - 54}Z`
}

const SIDE_FRAME = 'M-42-56L-4 0M-40 0L11-22.6M-29-37L-36-2'

export function EspreguicadeiraArt({ c: [stripe, canvas, wood], uid }: RoomArtProps) {
  return (
    <At {...SLOT_ANCHOR.assento}>
      <Lighting uid={uid} colors={['#65a30d']} />
      <GroundShadow cx={-6} cy={-2} rx={38} ry={4} />
      <GroundShadow cx={35} cy={-0.5} rx={9} ry={1.6} />
      <At x={20} y={-5}>
        <Rod d={SIDE_FRAME} color={darker(wood, 0.15)} sw={2.2} />
      </At>
      <Rod d="M-39-1l20-5M-6-3l20-5M-43-54l24-6M9-21.6l24-6" color={wood} sw={2} />
      {times(STRIPES, (band) => (
        <Shape
          d={slingPath(band / STRIPES, (band + 1) / STRIPES)}
          {...inked(band % 2 ? canvas : stripe, 0.25)}
        />
      ))}
      <Box x={-38} y={-52} w={18} h={7} r={3.4} turn={-14} {...inked(canvas, 0.4)} />
      <Line d="M-34.6-50.4l1.6 6.4M-25-52.8l1.6 6.4" stroke={stripe} sw={0.9} />
      <Rod d={SIDE_FRAME} color={wood} sw={2.4} />
      <Line d="M-29-37h0M-11-12h0" stroke="#fde68a" sw={1.3} />
      {/* A green coconut, within reach */}
      <Line d="M36-12l1.4-7l4-1.4" stroke={stripe} sw={1} />
      <Shape d="M31-12C25-7 29 0 35 0S45-7 39-12Z" {...lit(uid, '#65a30d')} />
      <Oval x={35} y={-12} rx={4.2} ry={1.3} {...inked('#fef9c3', 0.3)} />
      <Line d="M36-12l.4-2" stroke={stripe} sw={1} />
      <Flower x={30.4} y={-10.4} r={2.8} color="#fb7185" />
    </At>
  )
}
