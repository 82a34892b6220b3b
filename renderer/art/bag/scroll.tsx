/*
 * Draws a parchment between two rollers and seals it with wax in the element's colour. The lines
 * of writing come before the ribbon, the wax and the element's sign, so the seal lies over the
 * text.
 */
import { useId } from 'react'
import { shadeColor } from '#shared/art/colors.ts'
import type { ElementId } from '#shared/battle/elements.ts'
import { TYPE_ICON_PATHS, typeColor } from '../elements.ts'
import { ArtSvg } from '../kit/art-svg.tsx'
import { At, Box, Dot, each, GroundShadow, Line, Linear, Radial, Shape, url } from '../kit/index.ts'

/** A skill on parchment, sealed with the colour and the sign of its element. */
export function SkillScrollArt({ type, size = 56 }: { type?: ElementId | null; size?: number }) {
  const uid = useId()
  // The wax gradient depends on the element. If scrolls on one page shared its id, they would all
  // be sealed in the colour of the first.
  const [parchment, roller, wax] = [`${uid}-parchment`, `${uid}-roller`, `${uid}-wax`]
  // A missing `type` is passed on as it is; for the sign, the same case falls back to `normal`
  // below.
  const color = typeColor(type)
  const shade = (amount: number) => shadeColor(color, amount)
  // The parchment runs from y 13 to 51 and the rollers cover 8 to 17 and 47 to 56, so its ends
  // seem wound up in them. The knobs are drawn before their roller, which hides their inner parts.
  return (
    <ArtSvg viewBox="0 0 64 64" width={size} height={size}>
      <Linear id={parchment} stops={['#fff4d6', '#ecd49b']} />
      <Linear id={roller} stops={['#d9a86a', '#8a5a2b']} />
      <Radial
        id={wax}
        cx={0.35}
        cy={0.3}
        r={0.8}
        stops={[
          [0, shade(0.4)],
          [0.6, color],
          [1, shade(-0.45)],
        ]}
      />
      <GroundShadow cx={32} cy={59} rx={25} />
      <Box x={13} y={13} w={38} h={38} fill={url(parchment)} stroke="#8a5a2b" sw={1.3} />
      <Line d="M19 22h26M19 27h20M19 32h26M19 37h14" stroke="#8a5a2b" sw={1.5} o={0.35} />
      {each([8, 47], (y) => (
        <>
          {each([9, 55], (x) => (
            <Dot x={x} y={y + 4.5} r={3.6} fill="#6b4220" stroke="#45290f" sw={0.8} />
          ))}
          <Box x={8} y={y} w={48} h={9} r={4.5} fill={url(roller)} stroke="#6b4220" sw={1.2} />
        </>
      ))}
      <Shape
        d="M27 41L25 55L29.5 52L32 55L34.5 52L39 55L37 41Z"
        fill={shade(-0.1)}
        stroke={shade(-0.5)}
        sw={1}
      />
      <Dot x={32} y={34} r={10.5} fill={url(wax)} stroke={shade(-0.5)} sw={1.2} />
      <Dot x={32} y={34} r={8} stroke="#fff" sw={0.9} strokeDasharray="2 1.6" o={0.5} />
      <At x={25.5} y={27.5} scale={0.55}>
        <Line d={TYPE_ICON_PATHS[type ?? 'normal']} stroke="#fff" sw={2.6} />
      </At>
    </ArtSvg>
  )
}
