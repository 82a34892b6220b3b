/*
 * Draws one cartoon robot from a pose, a face and two colours. The pose supplies four limb angles
 * and the face a ready-made drawing for the screen; BannerRobot puts them together in local
 * coordinates and places the whole with one transform.
 */
import { starPoints } from './frame.tsx'

export const OUTLINE = '#2a1245'

/** Left and right arm, left and right leg: degrees clockwise from straight down. */
const POSES = {
  fly: [125, -130, 35, -30],
  run: [115, -60, 60, -50],
  tumble: [70, -150, -15, -80],
}

/**
 * Drawn in the robot's own coordinates, within the screen from -12.5 to 12.5 across and -29.5 to
 * -10.5 down. Strokes come from the group around them, and currentColor takes that group's color,
 * so both follow the led. The elements are made once and shared between robots, so they must not
 * carry ids.
 */
const FACES = {
  panic: (
    <>
      <circle cx="-5.5" cy="-21" r="3.2" />
      <circle cx="5.5" cy="-21" r="3.2" />
      <path d="M-5.5-21h.1M5.5-21h.1M-9-25.5l5-1.5M9-25.5l-5-1.5" />
      <circle cy="-15.5" r="1.6" />
    </>
  ),
  scream: (
    <>
      <path d="M-9-25l5 3-5 3M9-25l-5 3 5 3" />
      <path d="M-3.5-14a3.5 4 0 0 1 7 0z" fill="currentColor" />
    </>
  ),
  dizzy: <path d="M-8.5-25l5 5M-3.5-25l-5 5M8.5-25l-5 5M3.5-25l5 5M-6-15.5q1.5-2 3 0t3 0 3 0 3 0" />,
  shock: (
    <>
      <path d="M-5.5-23h.1M5.5-23h.1" strokeWidth="3.6" />
      <circle cy="-17" r="2.6" />
    </>
  ),
}

interface RobotProps {
  x: number
  y: number
  /** Scale, and turn in degrees. */
  s: number
  r: number
  body: string
  led: string
  face: keyof typeof FACES
  pose: keyof typeof POSES
}

/**
 * Scale applies first, then the turn, then the move, so x and y stay in banner units whatever the
 * size; outlines shrink with the robot. Limbs are painted before the body, which hides their
 * joints.
 */
export function BannerRobot({ x, y, s, r, body, led, face, pose }: RobotProps) {
  return (
    <g transform={`translate(${x} ${y}) rotate(${r}) scale(${s})`} stroke={OUTLINE} strokeWidth="1.5">
      {pose !== 'run' && (
        <path d="M-20-30h-10M-21-23h-15M-20-16h-8" stroke="#fff" strokeWidth="2" opacity="0.8" />
      )}
      {POSES[pose].map((angle, limb) => {
        // POSES lists arms before legs and left before right. Each limb hangs straight down and is
        // then turned at its joint: the left arm of fly starts at (-8, -2), and 125 degrees bring
        // its hand to about (-20, -11), out and up.
        const isArm = limb < 2
        const side = limb % 2 ? 1 : -1
        return (
          <g key={limb} transform={`translate(${side * (isArm ? 8 : 4)} ${isArm ? -2 : 9}) rotate(${angle})`}>
            <path d="M0 0v13" strokeWidth="7.5" />
            <path d="M0 0v13" stroke={body} strokeWidth="4.5" />
            <ellipse cy="15" rx={isArm ? 3.8 : 5} ry="3.8" fill="#fff" />
          </g>
        )
      })}
      <rect x="-10" y="-8" width="20" height="21" rx="7" fill={body} />
      <path d="M3-7q7 0 7 6v7q0 7-7 7h-6q8-6 6-20z" fill="#000" stroke="none" opacity="0.18" />
      <circle cy="2" r="2.8" fill={led} />
      <path d="M0-33v-6" strokeWidth="2" />
      <circle cy="-41" r="3" fill={led} />
      <rect x="-16" y="-34" width="32" height="27" rx="10" fill={body} />
      <rect x="-12.5" y="-29.5" width="25" height="19" rx="7" fill="#150b2b" stroke="none" />
      <path d="M-9-31.7h7" stroke="#fff" opacity="0.7" />
      <g color={led} stroke={led} fill="none">
        {FACES[face]}
      </g>
      {face === 'dizzy' ? (
        [-12, 12].map((side) => (
          <polygon key={side} points={starPoints(side, -42, 5, 6, 2.8)} fill="#fde047" strokeWidth="1" />
        ))
      ) : (
        <path d="M19-37c-5 6-2 8 0 8s5-2 0-8zM24-28c-4 5-2 7 0 7s4-2 0-7z" fill="#7dd3fc" strokeWidth="0.8" />
      )}
    </g>
  )
}
