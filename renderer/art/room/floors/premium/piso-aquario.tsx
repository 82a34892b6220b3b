/*
 * Draws a floor that looks down into an aquarium, with water, sand, ripples, seaweed, a reef,
 * fish, bubbles and light laid over one another in that order. The reef's creatures are small
 * components drawn around their own foot at 0, 0 and put in place by At, which lets the swaying
 * ones turn about the point where they stand. An index gives each swaying creature its own timing.
 * The palette's third colour runs through both the reef and the shoal, and the gradient ids start
 * with uid, as ids are shared by the whole page.
 */
import {
  AnimTransform,
  At,
  Box,
  Dot,
  each,
  fivePointStarPath,
  Line,
  Linear,
  Oval,
  path,
  seriesPath,
  Shape,
  Sliding,
  Turning,
  url,
} from '../../../kit/index.ts'
import { FloorBand } from '../../blocks/bands.tsx'
import { wavePath } from '../../blocks/pattern-paths.ts'
import { Fish, Seaweed } from '../../blocks/sea-life.tsx'
import { Bubbles } from '../../blocks/water.tsx'
import type { RoomArtProps } from '../../drawer.ts'

interface ReefProps {
  /** Where it stands. */
  x: number
  y: number
  color: string
}

/**
 * The index drives timing alone: its remainder by 3 picks one of three periods, and the index
 * itself sets the offset. Neighbours in the reef therefore don't sway in step.
 */
interface SwayingProps extends ReefProps {
  scale?: number
  /** Its number in the reef, which gives it a rhythm of its own. */
  index: number
}

/**
 * The animation is a child of the Line, so the branches turn while the pale tips stay still. At 2
 * degrees a tip 16 units up moves by about 0.6, little enough for the dots to stay on it; a wider
 * sway would part them.
 */
function BranchingCoral({ color, index, ...place }: SwayingProps) {
  return (
    <At {...place}>
      <Line d="M0 0V-9M0-5L-5-10L-6-14M0-6L5-12L7-16M0-9L1-14" stroke={color} sw={2.2}>
        <AnimTransform type="rotate" v={[-2, 2, -2]} d={3 + (index % 3)} b={index} />
      </Line>
      {each(
        [
          [-6, -14],
          [7, -16],
          [1, -14.5],
        ],
        ([x, y]) => (
          <Dot x={x} y={y} r={0.9} fill="#fff" o={0.55} />
        ),
      )}
    </At>
  )
}

/**
 * The fan's upper rim, used both as an open line and as the start of the filled shape. It has to
 * begin with its own move command and end at the right, since the fill goes from there to the foot
 * and closes.
 */
const FAN_EDGE = 'M-10-13Q0-19 10-13'

/**
 * Membrane, ribs and rim sit together inside Turning, so they sway as one piece about the foot,
 * where the ribs meet.
 */
function FanCoral({ color, index, ...place }: SwayingProps) {
  return (
    <At {...place}>
      <Turning v={[-1.5, 1.5, -1.5]} d={3.4 + (index % 3)} b={index}>
        <Shape d={`${FAN_EDGE}L0 0Z`} fill={color} o={0.55} />
        <Line d="M0 0L-6-15M0 0V-16M0 0L6-15" stroke={color} sw={0.8} />
        <Line d={FAN_EDGE} stroke={color} sw={1.2} />
      </Turning>
    </At>
  )
}

/**
 * It takes no index because nothing in it moves. The dark grooves and the pale highlight are
 * translucent, so they shade whatever colour is passed in.
 */
function BrainCoral({ color, ...place }: ReefProps) {
  return (
    <At {...place}>
      <Oval rx={6.5} ry={4.5} fill={color} />
      <Line
        d="M-4.5-1q2-2 4 0t4 0M-4 1.8q1.5-1.6 3 0t3 0t3 0M-2.5-3.2q2-1.2 4 0"
        stroke="#000"
        sw={0.6}
        o={0.3}
      />
      <Oval x={-2} y={-2} rx={3} ry={1.2} fill="#fff" o={0.25} />
    </At>
  )
}

/**
 * Nine curves fan out from one point, with tentacle - 4 running from -4 to 4. The first bends
 * through -6, -6 to end at -11.25, -11; the middle one, with 0 for both sideways values, is a
 * straight upright line.
 */
const TENTACLES = seriesPath(
  9,
  (tentacle) => path`M0 0Q${1.5 * (tentacle - 4)} -6 ${2.8125 * (tentacle - 4)} -11`,
)

/**
 * The oval body is drawn after the tentacles and stays outside their animation, so it hides the
 * point where they meet while they turn.
 */
function Anemone({ color, index, ...place }: SwayingProps) {
  return (
    <At {...place}>
      <Line d={TENTACLES} stroke={color} sw={1.1}>
        <AnimTransform type="rotate" v={[-3, 3, -3]} d={2.4 + 0.6 * (index % 3)} b={index} />
      </Line>
      <Oval rx={3.5} ry={1.4} fill={color} />
    </At>
  )
}

/**
 * The position goes straight into the star's path, so this one needs no At around it, and has no
 * scale.
 */
const Starfish = ({ x, y, color }: ReefProps) => (
  <Shape d={fivePointStarPath(x, y, 4.2, 0.43)} fill={color} stroke="#fff" sw={0.3} strokeOpacity={0.5} />
)

const [PINK, VIOLET, YELLOW, ROSE] = ['#f472b6', '#a78bfa', '#fde047', '#fb7185']

/**
 * The three groups stand at about y 118, 132 and 146, listed from back to front so that nearer
 * creatures paint over farther ones. An index is the creature's place in the whole list: 9, 12,
 * 14, 15, 18 and 19 are absent because those places belong to the still ones. Inserting a creature
 * needs no renumbering, but an index used twice within one kind makes that pair sway in step.
 */
function Reef({ coral }: { coral: string }) {
  return (
    <g>
      <FanCoral x={24} y={117} color={PINK} index={1} />
      <BranchingCoral x={64} y={116} scale={0.9} color={VIOLET} index={2} />
      <BranchingCoral x={104} y={119} color={coral} index={3} />
      <FanCoral x={138} y={118} scale={0.9} color={VIOLET} index={4} />
      <BranchingCoral x={176} y={118} scale={0.85} color={YELLOW} index={5} />
      <FanCoral x={212} y={117} color={PINK} index={6} />

      <Anemone x={46} y={131} color={PINK} index={7} />
      <BranchingCoral x={84} y={133} scale={1.15} color={coral} index={8} />
      <BrainCoral x={118} y={131} color={ROSE} />
      <BranchingCoral x={150} y={132} scale={1.05} color={PINK} index={10} />
      <Anemone x={196} y={131} color={YELLOW} index={11} />
      <BrainCoral x={230} y={133} color={VIOLET} />

      <BranchingCoral x={20} y={146} scale={1.3} color={coral} index={13} />
      <Starfish x={52} y={144} color={coral} />
      <BrainCoral x={92} y={146} color={YELLOW} />
      <FanCoral x={128} y={147} scale={1.2} color={coral} index={16} />
      <BranchingCoral x={166} y={147} scale={1.2} color={VIOLET} index={17} />
      <Starfish x={186} y={144} color={PINK} />
      <BrainCoral x={214} y={147} color={ROSE} />
    </g>
  )
}

export function PisoAquarioArt({ c: [water, shallows, coral], uid }: RoomArtProps) {
  // A heading of 1 swims from x -30 to 270 and -1 swims back from 270 to -30, each dipping 4 units
  // at the middle. The heading also multiplies the sideways scale, which mirrors the fish so that
  // it faces the way it moves; the values must therefore stay 1 or -1. The list is built in here
  // because some of its colours come from the palette.
  const shoal = [
    { y: 112, scale: 0.6, color: coral, period: 16, phase: 0, heading: 1 },
    { y: 124, scale: 0.5, color: YELLOW, period: 21, phase: 7, heading: -1 },
    { y: 136, scale: 0.7, color: PINK, period: 26, phase: 12, heading: 1 },
    { y: 118, scale: 0.45, color: shallows, period: 14, phase: 4, heading: -1 },
    { y: 141, scale: 0.5, color: '#fff', period: 19, phase: 9, heading: 1 },
  ]
  // The plain water band has to come first, since the gradient over it ends half clear. Near the
  // end, the skewed bar of light crosses during the first 55 percent of its 7 seconds, about 3.9,
  // then holds its last position until the cycle repeats. Its sum flag adds the movement to the
  // skew instead of replacing it.
  return (
    <g>
      <Linear
        id={`${uid}-aq-1`}
        stops={[
          [0, '#083344'],
          [0.5, water],
          [1, shallows, 0.5],
        ]}
      />
      <Linear
        id={`${uid}-aq-2`}
        dir="right"
        stops={[
          [0, '#fff', 0],
          [0.5, '#fff', 0.5],
          [1, '#fff', 0],
        ]}
      />
      <FloorBand fill={water} />
      <FloorBand fill={url(`${uid}-aq-1`)} />
      <g fill="#fde68a">
        <Oval x={60} y={142} rx={56} ry={9} o={0.3} />
        <Oval x={180} y={130} rx={50} ry={8} o={0.26} />
        <Oval x={118} y={122} rx={34} ry={5} o={0.2} />
      </g>
      {each([112, 126, 140], (y, ripple) => (
        <Shape d={wavePath(-40, y, 17, 20, 1.5)} stroke="#fff" sw={1.1} o={0.2}>
          <AnimTransform type="translate" v={ripple % 2 ? [-20, 0] : [0, -20]} d={2.8 + 0.7 * ripple} />
        </Shape>
      ))}
      {each([8, 76, 144, 222], (x, index) => (
        <Seaweed x={x} heights={[151, 132, 114]} bow={4} sw={2} o={0.8} index={index} />
      ))}
      <Reef coral={coral} />
      {each(shoal, ({ y, scale, color, period, phase, heading }) => (
        <Sliding
          v={[
            [120 - 150 * heading, y],
            [120, y + 4],
            [120 + 150 * heading, y],
          ]}
          d={period}
          b={phase}
        >
          <At scale={[heading * scale, scale]}>
            <Fish color={color} />
          </At>
        </Sliding>
      ))}
      <Bubbles
        count={14}
        period={3}
        stagger={5}
        r={[0.7, 1.1]}
        sw={0.4}
        heights={[140, 150, 106]}
        wobble={[3, 2]}
      />
      <Shape d="M20 150L48 104H62L34 150ZM150 150L178 104H186L158 150Z" fill="#fff" o={0.06} />
      <Box x={-60} y={104} w={50} h={46} fill={url(`${uid}-aq-2`)} transform="skewX(-20)">
        <AnimTransform type="translate" v={[-20, 330, 330]} k={[0, 0.55, 1]} d={7} sum />
      </Box>
      <Shape d="M0 104.8H240" stroke="#fff" o={0.4} />
      <Shape d="M0 149.4H240" stroke="#fff" o={0.25} />
    </g>
  )
}
