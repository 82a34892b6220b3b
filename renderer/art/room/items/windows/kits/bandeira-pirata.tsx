/*
 * Draws a pirate flag on a pole, with a cloth that billows behind a still skull and crossbones.
 * The cloth is painted before the bones, and eyes, nose and teeth are painted over the skull in
 * the cloth's colour so that they look like holes.
 */
import { AnimAttr, Dot, each, Line, Shape } from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

const CLOTH_AT_REST = 'M150 13Q166 9.1 181 14Q196 19 212 14L212 52Q196 56.5 181 51Q166 46.6 150 51Z'
/**
 * Must keep the same sequence of path commands as the resting shape, or the browser cannot blend
 * the two. The upper corner by the pole is the same in both, so the cloth seems held there.
 */
const CLOTH_BLOWN = 'M150 13Q166 17.1 181 12Q196 7.5 212 15L212 53Q196 50.1 181 54Q166 58 150 52Z'

export function BandeiraPirataArt({ c: [cloth, bone, pole] }: RoomArtProps) {
  // The two nested loops pair x 171 and 191 with y 33 and 43, giving the four bone ends.
  return (
    <g>
      <Line d="M148 6V72" stroke={pole} sw={2.2} />
      <Dot x={148} y={6} r={2} fill="#c9a227" />
      <Line d="M147 14.5h4M147 49.5h4" stroke={cloth} sw={1.2} />
      <Shape d={CLOTH_AT_REST} fill={cloth}>
        <AnimAttr a="d" v={[CLOTH_AT_REST, CLOTH_BLOWN, CLOTH_AT_REST]} d={2.4} />
      </Shape>
      <Line d="M172 42L190 34M172 34L190 42" stroke={bone} sw={2.6} />
      {each([171, 191], (x) => each([33, 43], (y) => <Dot x={x} y={y} r={1.6} fill={bone} />))}
      <Shape d="M173 28A8 8 0 0 1 189 28Q189 31.6 186 33V36H176V33Q173 31.6 173 28Z" fill={bone} />
      {each([178, 184], (x) => (
        <Dot x={x} y={28} r={2} fill={cloth} />
      ))}
      <Shape d="M181 30L181.6 31.4H180.4Z" fill={cloth} />
      <Shape d="M178 33.8V35.4M181 33.8V35.4M184 33.8V35.4" stroke={cloth} sw={0.6} />
    </g>
  )
}
