/*
 * Draws a wooden window with red curtains onto a snowy night with firs and a cottage. The
 * landscape is layered from far to near inside the pane's clip, then falling snow, frost and
 * drifts are laid over it. Frame bars, curtains, rod and sill follow unclipped. The snow colour is
 * shared by the ground, flakes, frost and drifts, so one change recolours them together.
 */
import { At, BothSides, Box, Clip, Dot, Line, Linear, Radial, Shape, url } from '../../../../kit/index.ts'
import { darker, Glint, Halo, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Snowfall } from '../../../blocks/snowfall.tsx'
import { SnowyCottage, SnowyFir } from '../../../blocks/winter.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Both colours later passed to lit, the wood and the curtain red, are listed in Lighting under the
 * same uid.
 */
export function JanelaNevandoArt({ c: [wood, night, snow], uid }: RoomArtProps) {
  // The frost stays clear up to 0.68 of a radius of 0.72 box widths. A side's midpoint lies at 0.5
  // / 0.72 = 0.69, so frost barely touches it, while a corner at 0.707 / 0.72 = 0.98 is almost
  // fully frosted. The drifts end at y = -5 and y = 24, which rests them on the crossbar and on
  // the pane's lower edge. The curtain rod is painted after the curtains to cover their top edge
  // at -29.
  return (
    <At {...SLOT_ANCHOR.janela}>
      <Lighting uid={uid} colors={[wood, '#b91c1c']} />
      <Linear id={`${uid}-sky`} stops={[darker(night, 0.3), night, lighter(night, 0.4)]} />
      <Radial
        id={`${uid}-frost`}
        r={0.72}
        stops={[
          [0.68, snow, 0],
          [1, snow, 0.7],
        ]}
      />
      <Box x={-30} y={-28} w={60} h={55} r={1.4} {...lit(uid, wood)} />
      <Clip id={`${uid}-view`} shape="M-26-24H26V24H-26Z">
        <Box x={-26} y={-24} w={52} h={48} fill={url(`${uid}-sky`)} />
        <Halo id={`${uid}-moon`} x={11} y={-15} r={11} color="#fef9c3" />
        <Dot x={11} y={-15} r={4} fill="#fef9c3" />
        <Shape d="M-26 24V6L-14-4L-3 7L8 0L26 10V24Z" fill={lighter(night, 0.5)} />
        <Shape d="M-26 24V13Q-10 7 4 13T26 12V24Z" fill={snow} />
        <SnowyFir x={-17} y={16} scale={1.15} />
        <SnowyFir x={-7} y={14} scale={0.8} />
        <Halo id={`${uid}-hearth`} x={11} y={13} r={11} color="#fde047" />
        <SnowyCottage x={12} y={17} scale={1.1} wall="#9a3412" light="#fde047" />
        <Snowfall x={-26} y={-24} w={52} h={48} color={snow} />
        <Box x={-26} y={-24} w={52} h={48} fill={url(`${uid}-frost`)} />
        <BothSides>
          <Shape d="M0-9q4 3 12 2.4T26-10V-5H0ZM0 19q5 4 13 3.4T26 18V24H0Z" fill={snow} />
        </BothSides>
      </Clip>
      <Rod d="M0-24V24M-26-5H26" color={wood} sw={1.6} />
      <Box x={-26} y={-24} w={52} h={48} stroke={darker(wood, 0.4)} sw={0.7} />
      <BothSides>
        <Shape d="M18-29H35V5L36 22Q32 24 27 22Q28 11 31 5Q20-6 18-29Z" {...lit(uid, '#b91c1c')} />
        <Line d="M23-28Q24-8 32 4M29-28Q29-10 33 4M32.6 8L31 21" stroke="#7f1d1d" sw={0.6} />
        <Line d="M30.6 5.4H35.4" stroke="#facc15" sw={1.5} />
        <Dot x={36.6} y={-29.4} r={1.8} {...inked(wood)} />
      </BothSides>
      <Rod d="M-35-29.4H35" color={wood} sw={1.5} />
      <Box x={-34} y={25} w={68} h={4.4} r={1.2} {...lit(uid, wood)} />
      <Glint d="M-32 26.2H32" sw={0.5} o={0.3} />
    </At>
  )
}
