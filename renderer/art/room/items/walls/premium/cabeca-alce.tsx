/*
 * Draws a mounted moose head as a still picture, with no gradients, clips or animation and so no
 * need of a uid. Antlers and ears are drawn for the right side and mirrored about x 60. The horn
 * colour also paints the muzzle and the inner ears.
 */
import { BothSides, Dot, each, Line, Oval, Shape } from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

const BLACK = '#1c1917'

export function CabecaAlceArt({ c: [fur, horn, plaque] }: RoomArtProps) {
  // Antlers and ears come before the neck and head so that their roots are hidden behind the fur.
  // The eyes are listed by hand instead of mirrored because the highlight sits 0.5 to the right in
  // both; mirroring would make the two glints face each other.
  return (
    <g>
      <Oval x={60} y={48} rx={20} ry={24} fill={plaque} stroke="#000" strokeOpacity={0.25} sw={1} />
      <Oval x={60} y={48} rx={16} ry={20} stroke="#fff" sw={1} o={0.08} />
      <BothSides x={60}>
        <Line d="M67 30Q80 28 85 14" stroke={horn} sw={3.2} />
        <Line d="M77 26Q84 26 89 22M80 22Q86 19 88 14M83 17Q85 12 82 9" stroke={horn} sw={2.2} />
        <Line d="M75 27Q76 20 74 15" stroke={horn} sw={2} />
        <Line d="M85 14Q82 16 79 14" stroke={horn} sw={1.2} o={0.5} />
        <Oval x={73} y={35} rx={3} ry={6} turn={50} fill={fur} />
        <Oval x={73} y={35} rx={1.5} ry={4} turn={50} fill={horn} o={0.7} />
      </BothSides>
      <Shape d="M46 72Q48 54 52 44H68Q72 54 74 72Z" fill={fur} />
      <Shape d="M52 30Q60 26 68 30Q70 44 67 54Q66 58 63 58H57Q54 58 53 54Q50 44 52 30Z" fill={fur} />
      <Shape d="M54 46Q60 42 66 46Q67.5 54 66 59Q64.5 63 60 63T54 59Q52.5 54 54 46Z" fill={horn} />
      <Shape d="M52 32Q55 40 53 48M68 32Q65 40 67 48" stroke="#000" sw={1.2} o={0.15} />
      <Oval x={60} y={61} rx={4.4} ry={2.8} fill={BLACK} />
      {each([58.4, 61.6], (x) => (
        <Dot x={x} y={60.6} r={0.7} fill="#78716c" />
      ))}
      {each([54.5, 65.5], (x) => (
        <>
          <Dot x={x} y={40} r={1.8} fill={BLACK} />
          <Dot x={x + 0.5} y={39.4} r={0.55} fill="#fff" />
        </>
      ))}
    </g>
  )
}
