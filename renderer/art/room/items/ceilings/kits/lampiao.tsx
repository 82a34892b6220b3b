/*
 * Draws a brass lantern with a flickering flame, swinging from a mount on the ceiling. The mount
 * stays outside the SwayGroup and doesn't move. Inside it the paint order builds the depth: halo,
 * frame, glass, flame, crossed wires, then the cap and base over the glass.
 */
import { At, Box, each, Line, Oval, Radial, Shape, url } from '../../../../kit/index.ts'
import { Glint, Halo, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { FlameFlicker } from '../../../blocks/fire.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Spans y = 21 to 39. The cap reaches down to 21.6 and the base starts at 38.6, so both hide the
 * cut ends of the glass; a taller or shorter chimney needs them moved too.
 */
const CHIMNEY = 'M-6 21C-12 26-11 34-6 39H6C11 34 12 26 6 21Z'

/** A ship's lantern, rolling with a sea that isn't there. */
export function LampiaoArt({ c: [brass, light, iron], uid }: RoomArtProps) {
  // The brass given to lit is also listed in Lighting under the same uid; keep the two together.
  // On the chimney, fill must stand after the inked spread, because the later prop wins and the
  // gradient would otherwise give way to a flat colour.
  return (
    <At {...SLOT_ANCHOR.teto}>
      <Lighting uid={uid} colors={[brass]} />
      <Radial id={`${uid}-glass`} stops={['#fffbeb', light, '#f59e0b']} />
      <Box x={-7} w={14} h={2.2} r={0.8} {...inked(iron)} />
      <SwayGroup x={0} y={1} deg={6} dur={4.4}>
        <Halo id={`${uid}-halo`} y={29} r={21} color={light} o={0.65} pulse={2.2} />
        {each([3.4, 7.6], (y) => (
          <Oval y={y} rx={1.1} ry={1.7} stroke={lighter(iron, 0.2)} sw={0.8} />
        ))}
        <Rod d="M0 4.6v2" color={iron} sw={0.6} />
        <Rod d="M-11.6 22C-13 5 13 5 11.6 22" color={iron} sw={0.6} />
        <Rod
          d="M-4 18H-8Q-12.6 18-12.6 24V36Q-12.6 41-7 41M4 18H8Q12.6 18 12.6 24V36Q12.6 41 7 41"
          color={brass}
          sw={1.4}
        />
        <Shape d={CHIMNEY} {...inked(light)} fill={url(`${uid}-glass`)} />
        <Box x={-2.2} y={35.6} w={4.4} h={3.4} r={0.8} {...inked(brass, 0.3)} />
        <FlameFlicker x={0} y={35.6} s={1.3} outer="#f97316" />
        <Line d="M-9 25Q0 36 9.4 33M9 25Q0 36-9.4 33" stroke={iron} sw={0.5} />
        <Glint d="M-6 24.6q-2 2.4-1.8 5" o={0.9} />
        <Shape d="M-3.6 14H3.6V17Q7 18 8 21.6H-8Q-7 18-3.6 17Z" {...lit(uid, brass)} />
        <Shape d="M-5.6 14.4Q0 9.6 5.6 14.4Z" {...lit(uid, brass)} />
        <Line d="M-2 15.6v.8M0 15.6v.8M2 15.6v.8" stroke={iron} sw={0.7} />
        <Shape d="M-7 38.6H7Q9.6 40 9.6 44.6H-9.6Q-9.6 40-7 38.6Z" {...lit(uid, brass)} />
        <Box x={-10.6} y={44} w={21.2} h={2} r={1} {...inked(iron)} />
        <Line d="M0 39.8v3.4M-1 40.6h2M-2.2 41.8q2.2 2.8 4.4 0" stroke={iron} sw={0.5} />
      </SwayGroup>
    </At>
  )
}
