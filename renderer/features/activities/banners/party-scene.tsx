/*
 * Draws the party banner in layers from back to front: sun and rays, floor, confetti, a double
 * burst with its glow, small objects, six robots and the lettering. Rays, bursts and glow share
 * the centre (160, 88), which is written out in each place, so moving it means changing them all.
 * Confetti and Props are helpers that take no input and fill in their own layer. Positions come
 * from indices, not from chance, so the picture is stable between renders.
 */
import { BannerFrame, BannerTitle, Glow, Radial, starPoints, times, useNames } from './frame.tsx'
import { BannerRobot, OUTLINE } from './robot.tsx'

const [RED, YELLOW, BLUE, GREEN, PURPLE, ORANGE] = [
  '#ff4d5e',
  '#fde047',
  '#38a8ff',
  '#4ade80',
  '#b06bff',
  '#ff9a3c',
]
/**
 * One colour for each character of PARTY!, in order. A longer word would run past the end, and
 * BannerTitle would then fall back to white. The confetti wraps around instead.
 */
const LETTER_COLORS = [RED, YELLOW, BLUE, GREEN, PURPLE, ORANGE]

/**
 * The sun's radius of 200 reaches past the farthest corner, about 185 away, so no bare edge shows.
 * Each ray is a wedge of about 10 degrees repeated every 20, so light and gap are nearly equal.
 * The jitter makes the bursts uneven: tips of the outer one reach 76 * 1.12 = 85 or 76 * 0.94 = 71
 * units.
 */
export function PartyScene({ label }: { label: string }) {
  const { id, url } = useNames()
  // The title is set letter by letter because each has its own colour and height: x goes from 92
  // to 237 in steps of 29, and y switches between 113 and 119. The robots come after the small
  // objects and before the lettering, so a limb that reaches inwards passes behind the word.
  return (
    <BannerFrame label={label}>
      <Radial id={id('sun')} colors={['#fff3a0', '#ffb02e', '#f0369b', '#8420b8', '#3b0f7a']} />
      <circle cx="160" cy="88" r="200" fill={url('sun')} />
      {times(18, (at) => (
        <path
          key={at}
          d="M0 0l-18-210h36z"
          transform={`translate(160 88) rotate(${at * 20})`}
          fill="#fff"
          opacity="0.11"
        />
      ))}
      <path d="M0 166q160-40 320 0v14H0z" fill="#4c1d95" />
      <Confetti />
      <polygon
        points={starPoints(160, 88, 13, 76, 46, 0.12)}
        fill="#ff7a1a"
        stroke="#c2300c"
        strokeWidth="2"
      />
      <polygon points={starPoints(160, 88, 11, 58, 36, 0.1)} fill="#ffd43b" />
      <Glow cx={160} cy={88} r={46} color="#ffffff" opacity={1} />
      {times(7, (at) => (
        <path
          key={at}
          d="M0-62v-16"
          transform={`translate(160 88) rotate(${at * 51 + 14})`}
          stroke="#fff"
          strokeWidth="2.5"
        />
      ))}
      <Props />
      <BannerRobot x={62} y={62} s={0.9} r={-28} body={RED} led="#fff3a0" face="panic" pose="fly" />
      <BannerRobot x={262} y={60} s={0.9} r={26} body={BLUE} led="#c8fff4" face="scream" pose="fly" />
      <BannerRobot x={118} y={22} s={0.48} r={-115} body={GREEN} led="#fff3a0" face="dizzy" pose="tumble" />
      <BannerRobot x={200} y={19} s={0.48} r={125} body={PURPLE} led="#c8fff4" face="shock" pose="tumble" />
      <BannerRobot x={44} y={146} s={0.82} r={-12} body={ORANGE} led="#c8fff4" face="panic" pose="run" />
      <BannerRobot x={278} y={146} s={0.82} r={12} body="#ff7ac0" led="#fff3a0" face="shock" pose="run" />
      <BannerTitle x={160} y={76} text="BRAMBLO" size={20} stroke={OUTLINE} anchor="middle" spacing={1} />
      {'PARTY!'.split('').map((letter, at) => (
        <BannerTitle
          key={at}
          x={92 + at * 29}
          y={at % 2 ? 119 : 113}
          text={letter}
          size={48}
          fill={LETTER_COLORS[at]}
          stroke={OUTLINE}
          anchor="middle"
        />
      ))}
    </BannerFrame>
  )
}

/** Strewn on a spiral, which never puts two things on one spot. */
function Confetti() {
  return times(44, (at) => {
    // The angle is in radians, about 137.5 degrees a step, which spreads neighbours far apart. The
    // reach runs from 0.55 to just over 1 and starts again every 11 pieces; its lower bound keeps
    // the middle free for the burst and the title.
    const [angle, reach] = [at * 2.4, 0.55 + (at % 11) / 22]
    // Reach is stretched to 160 across and 96 down, so the ring is an ellipse shaped to the
    // banner. Piece 1 has reach 0.595 and lands near (89.7, 126.6), turned by 47 degrees.
    const place = `translate(${160 + 160 * reach * Math.cos(angle)} ${88 + 96 * reach * Math.sin(angle)}) rotate(${at * 47})`
    const fill = LETTER_COLORS[at % LETTER_COLORS.length]
    // The order of the tests decides when several match: 36 divides by 9 and by 4 and takes the
    // first shape, 28 divides by 7 and by 4 and becomes a coin. What matches none is a strip, the
    // one shape that uses the cycling fill.
    return (
      <g key={at} transform={place}>
        {at % 9 === 0 ? (
          <path d="M-6 3a3.5 3.5 0 0 1 0-7 5 5 0 0 1 9-1 4 4 0 0 1 3 8z" fill="#fff" opacity="0.75" />
        ) : at % 7 === 0 ? (
          <circle r="3.6" fill="#fde047" stroke="#ca8a04" strokeWidth="1.5" />
        ) : at % 4 === 0 ? (
          <polygon points={starPoints(0, 0, 5, 4.5, 2)} fill="#fff7c2" />
        ) : (
          <rect width="5" height="2.6" rx="1" fill={fill} />
        )}
      </g>
    )
  })
}

/** What the party's games are played with. */
function Props() {
  // The outer group gives every object the robots' outline unless a shape sets its own stroke.
  // Each object is drawn around a local origin and then moved and tilted as a whole, so it can be
  // shifted by its translate alone. Segments of length 0.1 show as dots thanks to the round line
  // caps.
  return (
    <g stroke={OUTLINE} strokeWidth="1.5">
      {[
        { x: 14, y: 20, fill: GREEN },
        { x: 306, y: 18, fill: YELLOW },
      ].map(({ x, y, fill }) => (
        <g key={x} transform={`translate(${x} ${y})`}>
          <path d="M0 11q-4 8 0 13t0 11" fill="none" stroke="#fff" strokeWidth="1" />
          <path d="M0 11C-14 2-10-11 0-11S14 2 0 11l2 3h-4z" fill={fill} />
          <path d="M-5-3q0-4 4-5" fill="none" stroke="#fff" />
        </g>
      ))}
      <g transform="translate(102 152) rotate(-20)">
        <path d="M0-14q1-7 8-6" fill="none" stroke="#fde6c4" strokeWidth="2" />
        <polygon points={starPoints(10, -20, 6, 6, 2.5)} fill={YELLOW} stroke={ORANGE} strokeWidth="1" />
        <rect x="-3.5" y="-16" width="7" height="6" rx="1" fill="#64748b" />
        <circle r="12" fill="#1f1637" />
        <path d="M-7-2a7 7 0 0 1 5-5" fill="none" stroke="#fff" strokeWidth="2" />
      </g>
      <g transform="translate(218 154) rotate(-14)">
        <path d="M-7-12q-3-3 0-6t0-5M0-13q-3-3 0-6t0-5M7-12q-3-3 0-6t0-5" fill="none" stroke="#fff" />
        <path d="M-14 0c0-11 12-9 16-9s12 1 12 9-10 9-15 9-13-1-13-9z" fill="#d9954a" />
        <path d="M-6-2h.1M2 3h.1M7-3h.1" stroke="#8a4b17" strokeWidth="2.2" />
      </g>
      <g transform="translate(20 98) rotate(-18)">
        <rect x="-11" y="-10" width="15" height="20" rx="2" fill={BLUE} />
        <rect x="-2" y="-5" width="15" height="20" rx="2" fill={GREEN} transform="rotate(22)" />
        <path d="M3 0h6M3 4h6" stroke="#fff" transform="rotate(22)" />
      </g>
      <g transform="translate(300 94)" fill="none" stroke="#fff" strokeWidth="2">
        <circle r="9" />
        <path d="M0-13v7M0 13V6M-13 0h7M13 0H6" />
        <circle r="2" fill={RED} stroke="none" />
      </g>
      <g transform="translate(266 96) rotate(-8)">
        <path d="M-30 0l3-5 4 10 4-10 4 10 4-10 3 5" fill="none" stroke="#e2e8f0" strokeWidth="2" />
        <rect x="-9" y="-6" width="6" height="12" rx="2" fill="#fff" />
        <path d="M-4-6c4-6 19-5 19 5s-13 11-19 7z" fill="#ef2d3f" />
        <path d="M0-2q4-6 8-2" fill="none" />
      </g>
      <path
        d="M-10-5h20v6H0l-2 9h-7l2-9h-3zM0 1v4h4V1"
        transform="translate(58 102) rotate(-16)"
        fill="#cbd5e1"
      />
      <path
        d="M-2-10h4q0 9 13 12-7 4-12-2 1 6-3 9-4-4-3-9-5 6-12 2 13-3 13-12z"
        transform="translate(160 166)"
        fill={YELLOW}
      />
      <g transform="translate(233 24) rotate(16)">
        <rect x="-9" y="-9" width="18" height="18" rx="4" fill="#fbbf24" />
        <BannerTitle x={0} y={5.5} text="?" size={16} stroke={OUTLINE} anchor="middle" />
      </g>
    </g>
  )
}
