/*
 * Builds a wall clock around the origin, so each ray, tick and hand is drawn pointing up and then
 * turned into place. Rays and brass studs go down first and the stacked discs cover their inner
 * ends. The hour and minute hands are fixed; only the thin red hand turns.
 */
import { At, Dot, Line, Shape, times, Turning } from '../../../../kit/index.ts'
import { darker, Glint, inked, lighter, Lighting, lit } from '../../../blocks/finish.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/** A sunburst clock. */
export function RelogioNogueiraArt({ c: [wood, brass, dark], uid }: RoomArtProps) {
  // The short hand at -55 degrees is the same as 305, or 10 * 30 + 5, and the long hand at 60
  // marks ten minutes, so the dial reads ten past ten. Ticks 0, 3, 6 and 9 are longer and thicker.
  return (
    <At {...SLOT_ANCHOR.parede}>
      <Lighting uid={uid} colors={[wood, brass]} />
      <Dot x={1} y={1.4} r={15} fill="#000" o={0.18} />
      {times(12, (ray) => (
        <At turn={30 * ray}>
          <Shape d="M-1.2-12L-3-20L0-30L3-20L1.2-12Z" {...inked(lighter(wood, 0.12))} />
          <Shape d="M0-12V-30L3-20L1.2-12Z" fill={darker(wood, 0.15)} />
          <At turn={15}>
            <Shape d="M0-13V-24" stroke={brass} sw={0.7} />
            <Dot y={-25} r={1.6} {...lit(uid, brass)} />
          </At>
        </At>
      ))}
      <Dot r={14.4} {...lit(uid, wood)} />
      <Dot r={12.4} {...lit(uid, brass)} />
      <Dot r={10.8} {...inked('#f5ead6', 0.3)} />
      {times(12, (hour) => (
        <Line
          d={hour % 3 ? 'M0-9.4v.6' : 'M0-9.4v1.8'}
          turn={30 * hour}
          stroke={dark}
          sw={hour % 3 ? 0.6 : 1}
        />
      ))}
      <Shape d="M0 1.4L-1.1-2L0-6.4L1.1-2Z" turn={-55} fill={dark} />
      <Shape d="M0 1.4L-.9-2.6L0-9L.9-2.6Z" turn={60} fill={dark} />
      <Turning v={[0, 360]} d={60} b={32}>
        <Line d="M0 2.4V-9" stroke="#c2410c" sw={0.4} />
      </Turning>
      <Dot r={1.1} {...inked(brass, 0.3)} />
      <Glint d="M-12.8-4A13.4 13.4 0 0 1-4-12.8" sw={0.6} />
    </At>
  )
}
