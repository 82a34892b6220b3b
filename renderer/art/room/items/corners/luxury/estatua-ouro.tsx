/*
 * Draws a pet figure on a marble plinth and turns it to gold with an SVG filter instead of
 * separate artwork. The filter and two gradients are declared first under ids built from `uid`,
 * then picked up through `url()` with the same suffixes, so two statues on one page keep their own
 * definitions.
 */
import { Box, GroundShadow, Linear, Shape, TwinkleDot, url } from '../../../../kit/index.ts'
import { OwnerPetFigure } from '../../../blocks/owner-pet-figure.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Three equal rows give red, green and blue the same grey, and the last row keeps alpha, so the
 * outline survives. The space before the closing backtick stops the repeated rows from running
 * together.
 */
const TO_GREY = `${'0.3 0.59 0.11 0 0 '.repeat(3)}0 0 0 1 0`

/** Shadows become bronze, middle tones gold and lights pale gold. */
function Gilding({ id }: { id: string }) {
  // Five table values sit at greys 0, 0.25, 0.5, 0.75 and 1, with blending between them: grey 0.5
  // becomes (0.98, 0.74, 0.14). Filters work in linear RGB by default, which would shift these
  // steps, hence `sRGB`.
  return (
    <filter id={id} colorInterpolationFilters="sRGB">
      <feColorMatrix values={TO_GREY} />
      <feComponentTransfer>
        <feFuncR type="table" tableValues="0.34 0.78 0.98 1 1" />
        <feFuncG type="table" tableValues="0.16 0.5 0.74 0.88 1" />
        <feFuncB type="table" tableValues="0 0.06 0.14 0.42 0.8" />
      </feComponentTransfer>
    </filter>
  )
}

export function EstatuaOuroArt({ uid }: RoomArtProps) {
  const marble = { fill: url(`${uid}mb`), stroke: '#94a3b8', sw: 0.4 }
  const gold = url(`${uid}gd`)
  return (
    <g>
      <Gilding id={`${uid}au`} />
      <Linear id={`${uid}mb`} dir="diagonal" stops={['#ffffff', '#e2e8f0', '#94a3b8']} />
      <Linear id={`${uid}gd`} dir="right" stops={['#a16207', '#fff3b0', '#a16207']} />
      <GroundShadow cx={211} cy={145} rx={26} o={0.3} />
      <Box x={186} y={136} w={50} h={10} r={1} {...marble} />
      <Box x={191} y={122} w={40} h={15} {...marble} />
      <Box x={188} y={118} w={46} h={5} r={1} {...marble} />
      <Shape
        d="M193 124q4 3 2.6 6t4.4 5M222 124q3 2 2 5t5 5M197 141q6-3 12 0t13-1"
        stroke="#64748b"
        sw={0.4}
        o={0.65}
      />
      <Box x={186} y={135.55} w={50} h={0.9} fill={gold} />
      <Box x={188} y={122.55} w={46} h={0.9} fill={gold} />
      <Box x={202} y={126} w={18} h={7} r={1} fill={gold} stroke="#854d0e" sw={0.3} />
      <Shape d="M205 129.5H217" stroke="#854d0e" sw={0.6} />
      <OwnerPetFigure x={181} y={65.2} size={60} filter={url(`${uid}au`)} />
      <TwinkleDot x={198} y={82} r={3.4} />
      <TwinkleDot x={226} y={74} r={2.6} begin={0.9} />
      <TwinkleDot x={213} y={100} r={2.2} begin={1.7} />
      <TwinkleDot x={190} y={106} r={1.8} begin={2.2} />
    </g>
  )
}
