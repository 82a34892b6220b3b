/*
 * Draws an animated black hole with turning arms and stars, a tilted disc of light and small
 * objects that spiral into the middle. BuracoNegroArt defines the gradients, paints the layers
 * from back to front and places AccretionDisc twice, once whole behind the hole and once clipped
 * in front. Gradient and clip ids start with uid, which ties the references to this copy's own
 * definitions.
 */
import {
  AnimAttr,
  AnimMotion,
  At,
  Clip,
  Dot,
  each,
  Fade,
  fivePointStarPath,
  Line,
  particleHash,
  path,
  polar,
  Radial,
  Scaling,
  seriesPath,
  Shape,
  times,
  Turning,
  TwinkleDot,
  url,
} from '../../../../kit/index.ts'
import { lighter } from '../../../blocks/finish.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/** The rings of the disc, from outside in: radius, width and the seconds of one turn. */
const RINGS = [
  [28, 1, 11],
  [25, 2, 8],
  [21.6, 2.4, 6],
  [18, 2.4, 4],
  [14.6, 2.4, 2.6],
]
/**
 * Starts at (-26, -17) and winds inward to (0, 0), the centre of the hole, so the objects end
 * where they should disappear.
 */
const FALL = 'M-26-17C-6-34 30-20 20 4C12 20-14 16-13 0C-12-10 2-9 0 0'
/**
 * Each object is drawn around its own origin, since that is the point carried along FALL. They are
 * elements in an array, hence the keys.
 */
const LOST_THINGS = [
  <Shape
    key="sock"
    d="M-1-4H2V1L-1.6 3.6Q-4 3.6-3.4 1.4L-1 0ZM-1-2.6H2"
    fill="#f472b6"
    stroke="#fdf2f8"
    sw={0.5}
  />,
  <Shape key="star" d={fivePointStarPath(0, 0, 2.8)} fill="#fef9c3" />,
  <Line
    key="key"
    d="M-1 0a1.4 1.4 0 1 0-2.8 0a1.4 1.4 0 1 0 2.8 0H3.6v1.6M2 0v1.2"
    stroke="#7dd3fc"
    sw={0.8}
  />,
]

/**
 * Squashing the height to 0.27 turns the circles into flat ellipses: radius 28 reaches just 7.56
 * up and down. Setting pathLength to 60 gives the rings the same dash units whatever their size.
 * The dashes add up to 30, so moving the offset by 60 shifts the pattern by two whole repeats and
 * the loop has no jump. The disc gradient must already be defined under the same uid.
 */
function AccretionDisc({ uid, fire, light }: { uid: string; fire: string; light: string }) {
  return (
    <At scale={[1, 0.27]}>
      <Dot r={21.6} stroke={url(`${uid}-disc`)} sw={19} />
      {each(RINGS, ([r, sw, seconds], ring) => (
        <Dot
          r={r}
          pathLength={60}
          stroke={ring < 2 ? fire : lighter(light, 0.2 * ring)}
          sw={sw}
          strokeDasharray="13 3 3 4 5 2"
          strokeLinecap="round"
          o={0.85}
        >
          <AnimAttr a="stroke-dashoffset" v={[0, 60]} d={seconds} />
        </Dot>
      ))}
    </At>
  )
}

/** This is where the odd socks go. */
export function BuracoNegroArt({ c: [dark, fire, light], uid }: RoomArtProps) {
  // The stars form a single path. Each is a line of zero length, which SVG paints as a dot when
  // the line caps are round. Steps of 137.5 in angle keep neighbours in the count from lining up,
  // and the hash varies their distance from the centre.
  const stars = seriesPath(30, (star) => {
    const [x, y] = polar(16 + 11 * particleHash(star, 3), 137.5 * star)
    return path`M${x} ${y}h0`
  })
  // The dark hole covers the middle of the first disc and of the lens glow. The second disc is
  // clipped to y 0 to 10, its lower half, so that it passes in front of the hole. The disc reaches
  // about 8.4 below the middle after squashing, which fits inside that clip.
  return (
    <At {...SLOT_ANCHOR.parede}>
      <Radial
        id={`${uid}-space`}
        stops={[
          [0, dark],
          [0.66, '#1e1145'],
          [0.86, '#4c1d95', 0.85],
          [1, '#7c3aed', 0],
        ]}
      />
      <Radial
        id={`${uid}-disc`}
        user
        cx={0}
        cy={0}
        r={31}
        stops={[
          [0.38, '#fff'],
          [0.52, light],
          [0.75, fire],
          [1, fire, 0.1],
        ]}
      />
      <Radial
        id={`${uid}-lens`}
        stops={[
          [0.55, '#fff'],
          [0.64, light],
          [0.76, fire, 0.9],
          [1, fire, 0],
        ]}
      />
      <Dot r={32} fill={url(`${uid}-space`)} />
      <Turning v={[0, 360]} d={36}>
        {times(5, (arm) => (
          <Shape
            d="M0-12C-12-16-22-12-27 6C-26-14-12-24 6-14Z"
            turn={72 * arm}
            fill={arm % 2 ? '#d946ef' : '#818cf8'}
            o={0.35}
          />
        ))}
        <Line d={stars} stroke="#fff" sw={0.6} />
      </Turning>
      <At turn={-16}>
        <Shape d="M0-31L1.8-10V10L0 31L-1.8 10V-10Z" fill="#c4e7ff">
          <Fade v={[0.2, 0.8, 0.2]} d={3} />
        </Shape>
        <AccretionDisc uid={uid} fire={fire} light={light} />
        {/* The far side of the disc, bent around the hole */}
        <Dot r={18.6} fill={url(`${uid}-lens`)}>
          <AnimAttr a="r" v={[18.6, 19.8, 18.6]} d={3} ease />
        </Dot>
        <Turning v={[0, 360]} d={5}>
          <Dot r={13.6} stroke={light} sw={0.5} strokeDasharray="14 7.4" />
        </Turning>
        <Dot r={10.8} fill={dark} stroke="#fffbeb" sw={0.5} />
        <Clip id={`${uid}-near`} shape="M-32 0H32V10H-32Z">
          <AccretionDisc uid={uid} fire={fire} light={light} />
        </Clip>
      </At>
      {each(LOST_THINGS, (thing, order) => {
        // Spread into the motion, fade and scaling alike, so the three stay in step for one
        // object. With d at 9, b becomes 0, 3 and 6, spacing the three objects evenly over a
        // cycle; a fourth would coincide with the first.
        const timing = { d: 9, b: 3 * order }
        return (
          <g>
            <AnimMotion path={FALL} rotate="auto" {...timing} />
            <Fade v={[0, 1, 1]} k={[0, 0.08, 1]} {...timing} />
            <Scaling v="1.2 1.2;1 1;1 .5;0 0" {...timing}>
              {thing}
            </Scaling>
          </g>
        )
      })}
      <TwinkleDot x={-20} y={19} />
      <TwinkleDot x={22} y={-20} begin={-1.2} />
    </At>
  )
}
