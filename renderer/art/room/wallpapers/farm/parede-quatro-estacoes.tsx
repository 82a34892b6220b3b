/*
 * Shows one tree in four seasons, as panels side by side divided by leafy posts. A table holds
 * what differs, and one panel component turns an entry into sky, hills, tree and falling things.
 * The season index both picks the entry and seeds the hashes, so the panels differ in layout as
 * well as colour. Posts and floor are painted last, over the panel joins.
 */
import { At, Box, Clip, Dot, each, Fade, Oval, Shape, sinHash, Sliding, times } from '../../../kit/index.ts'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * A quarter of the 240-unit wall. The post positions and the shapes inside a panel are written out
 * for 60, so a new width has to be carried into them too.
 */
const PANEL = 60
const BARK = '#5e4023'

/** From spring to winter, which has no sun and no crown. */
const SEASONS = [
  {
    sky: '#bae6fd',
    hill: '#86efac',
    sun: 6,
    crown: '#f9a8d4',
    dots: '#fff',
    falling: <Oval rx={1.3} ry={0.8} fill="#fbcfe8" />,
  },
  {
    sky: '#7dd3fc',
    hill: '#4ade80',
    sun: 9,
    crown: '#16a34a',
    dots: '#fde047',
    falling: <Dot r={0.7} fill="#fde047" />,
  },
  {
    sky: '#fed7aa',
    hill: '#ca8a04',
    sun: 6,
    crown: '#ea580c',
    dots: '#f59e0b',
    falling: <Shape d="M0-1.4Q1.6 0 0 1.4Q-1.6 0 0-1.4Z" fill="#ea580c" />,
  },
  { sky: '#cbd5e1', hill: '#f1f5f9', falling: <Dot r={1} fill="#fff" /> },
]

/**
 * The season must be an index into SEASONS, as destructuring a missing entry throws. Absent fields
 * steer the drawing: without sun the disc is left out, and without crown the foliage gives way to
 * bare twigs and a snow mound. Crown dots fall in a square reaching 10 units from the centre,
 * whose corners are about 14.1 away and so inside the crown's radius of 15.
 */
function SeasonPanel({ season }: { season: number }) {
  const { sky, hill, sun, crown, dots, falling } = SEASONS[season]
  return (
    <>
      <Box w={PANEL} h={104} fill={sky} />
      {sun && <Dot x={45} y={20} r={sun} fill="#fef08a" />}
      <Shape d="M-2 70Q14 54 30 64T62 62V104H-2Z" fill={hill} />
      <Shape d="M-2 82Q30 74 62 82V104H-2Z" fill={hill} o={0.75} />
      <Shape d="M28 80V60" stroke={BARK} sw={3} />
      <Shape d="M28 66l-7-6M28 62l6-6" stroke={BARK} sw={1.4} />
      {crown ? (
        <>
          <Dot x={28} y={50} r={15} fill={crown} />
          {times(8, (dot) => (
            <Dot
              x={18 + 20 * sinHash(dot + 9 * season)}
              y={40 + 20 * sinHash(dot + 5 + season)}
              r={1.2}
              fill={dots}
              o={0.85}
            />
          ))}
        </>
      ) : (
        <Shape d="M28 62l-5-14M28 60l7-13M28 58v-16" stroke="#57534e" />
      )}
      {times(7, (thing) => {
        // Starts between 4 and 56 for hashes from 0 to 1. The drift adds 5, so a thing can end at
        // 61, where the panel's clip cuts it off.
        const x = 4 + 52 * sinHash(3 * thing + season)
        // Slide and fade share these values because the fade is at zero at both ends of the cycle,
        // which hides the jump from the ground back to the top. Separate timings would let that
        // jump show. The 0.9 step per thing keeps the seven from falling as one.
        const timing = { d: 5 + 4 * sinHash(thing + season), b: 0.9 * thing }
        return (
          <Sliding
            v={[
              [x, 10 + 20 * sinHash(thing)],
              [x + 5, 92],
            ]}
            {...timing}
          >
            <Fade v={[0, 1, 1, 0]} k={[0, 0.1, 0.8, 1]} {...timing} />
            {falling}
          </Sliding>
        )
      })}
      {!crown && <Shape d="M16 80a12 3 0 0 1 24 0Z" fill="#fff" />}
    </>
  )
}

/**
 * The clip sits inside the shifted group, so its box starts at 0 for each panel. Without it the
 * hills, drawn from -2 to 62, would spill over the neighbours. Its id needs both uid and season to
 * stay distinct within and between drawings. Leaves on a post alternate sides through a mirrored x
 * scale.
 */
export function ParedeQuatroEstacoesArt({ uid }: RoomArtProps) {
  return (
    <g>
      {times(SEASONS.length, (season) => (
        <At x={PANEL * season}>
          <Clip id={`${uid}-s${season}`} shape={<Box w={PANEL} h={104} />}>
            <SeasonPanel season={season} />
          </Clip>
        </At>
      ))}
      {each([60, 120, 180], (x) => (
        <At x={x}>
          <Box x={-1.6} w={3.2} h={104} fill="#8a5a2b" stroke={BARK} sw={0.4} />
          {each([18, 46, 74], (y, leaf) => (
            <At y={y} scale={[leaf % 2 ? 1 : -1, 1]}>
              <Shape d="M0 0Q5.4 1.4 3.6 7Q-.4 5 0 0Z" fill="#65a30d" />
            </At>
          ))}
        </At>
      ))}
      <Box y={97} w={240} h={7} fill={BARK} />
      <Shape d="M0 97H240" stroke="#3f2a16" sw={0.7} />
    </g>
  )
}
