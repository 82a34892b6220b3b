/*
 * Draws a beach and a garden trellis as flat layers from back to front. The beach has a day and a
 * sunset form, chosen by the variant, which share sea, waves and sand but differ in sky, sun,
 * clouds and gull colour. The garden repeats one vine along a white lattice and hangs leaves and
 * flowers on it by index.
 */
import {
  AnimTransform,
  At,
  Box,
  Dot,
  each,
  Linear,
  Radial,
  seriesPath,
  Shape,
  times,
  url,
} from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import { archesPath, flatCloudPath } from '../../blocks/pattern-paths.ts'
import type { RoomArtProps } from '../../drawer.ts'

const GULLS = [
  [70, 30],
  [82, 24],
  [150, 36],
] as const
/**
 * Used both as the foam line and, closed down to the bottom edge, as the outline of the sand, so
 * the two can't drift apart. It has to end at x 240, since the closing part drops straight down
 * from there.
 */
const SHORE = 'M0 88Q60 84 120 88T240 88'

/**
 * The sea is painted after the sun: at sunset the disc spans y 38 to 82 and the water from 62
 * hides its lower part. The sea box ends at 90, the lowest dip of the shore curve, so the sky
 * can't show between water and sand. Gradient ids carry uid to stay apart from those of other
 * drawings on the page.
 */
export function ParedePraiaArt({ c: [sky, sea, sun], uid, variant }: RoomArtProps) {
  // Any other variant, or none, gives the day scene.
  const sunset = variant === 'por-do-sol'
  return (
    <g>
      <Linear id={`${uid}sky`} stops={sunset ? ['#7c3aed', sky] : [sky, '#e0f2fe']} />
      <Radial
        id={`${uid}sun`}
        stops={[
          [0.5, sun],
          [1, sun, 0],
        ]}
      />
      <WallBand fill={url(`${uid}sky`)} />
      {sunset ? (
        <Dot x={120} y={60} r={22} fill={url(`${uid}sun`)} />
      ) : (
        <>
          <Dot x={196} y={22} r={16} fill={url(`${uid}sun`)} />
          <Shape d={flatCloudPath(26, 50, 27, 20)} fill="#fff" o={0.9} />
          <Shape d={flatCloudPath(117, 137, 17, 10.5)} fill="#fff" o={0.8} />
        </>
      )}
      {each(GULLS, ([x, y]) => (
        <Shape d={archesPath(x, y, 2, 4, 2)} stroke={sunset ? '#1e1b4b' : '#334155'} sw={0.7} />
      ))}
      <Box y={62} w={240} h={28} fill={sea} />
      <Box y={62} w={240} h={2} fill="#fff" o={0.25} />
      {sunset && <Shape d="M100 66h40M106 72h28M112 78h16" stroke={sun} sw={1.4} o={0.6} />}
      {each([68, 75, 82], (y, wave) => (
        <Shape d={archesPath(6 * wave - 10, y, 13, 10, 2)} stroke="#fff" sw={0.6} o={0.45}>
          <AnimTransform type="translate" v={[0, 6, 0]} d={4 + wave} />
        </Shape>
      ))}
      <Shape d={`${SHORE}V104H0Z`} fill="#f3d9a4" />
      <Shape d={SHORE} stroke="#fff" o={0.7} />
    </g>
  )
}

/** With fewer slats, the trellis has holes in both right corners. */
const TRELLIS = seriesPath(18, (slat) => `M${20 * slat - 104} 104l104-104M${20 * slat} 104l-104-104`)

/**
 * The last slat matters on the right: its two lines cross the lower and upper corners from x 236
 * to 340. Vines stand 52 apart from x 10. Nodes climb from y 96 in steps of 16 and sway by a sine,
 * so node 1 sits about 4.8 to the right at y 80. Even nodes also carry a flower, drawn over the
 * leaves.
 */
export function ParedeJardimArt({ c: [paint, flower, leaf] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={paint} />
      <Shape d={TRELLIS} stroke="#fff" sw={1.6} o={0.7} />
      {times(5, (vine) => (
        <At x={10 + 52 * vine}>
          <Shape d="M0 104C-4 88 0 60 4 44Q9 22 2 0" stroke={leaf} sw={1.4} o={0.8} />
          {times(6, (node) => (
            <At x={5 * Math.sin(1.3 * node)} y={96 - 16 * node}>
              <Shape d="M0 0Q-4.6-3.4-8 1.4Q-3.6 3.4 0 0ZM0 0Q4.6-3.4 8 1.4Q3.6 3.4 0 0Z" fill={leaf} />
              {node % 2 === 0 && (
                <>
                  <Dot x={3} y={-4} r={3.2} fill={flower} />
                  <Dot x={3} y={-4} r={1.6} fill="#000" o={0.15} />
                  <Shape d="M1.6-5A1.6 1.6 0 1 1 4.4-4" stroke="#fff" sw={0.5} o={0.4} />
                </>
              )}
            </At>
          ))}
        </At>
      ))}
    </g>
  )
}
