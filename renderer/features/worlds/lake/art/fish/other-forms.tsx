/*
 * Draws the fish that do not have the standard outline, each form with its own geometry about AXIS
 * and MIDDLE. Figure looks a form up in OTHER_FORMS and passes it the frame, but apart from the
 * eel these forms work from the look's own scales and not from the frame's length and depth. The
 * paints come from the ids under uid, and scatter places spots and stars alike on each render.
 */
import type { ReactNode } from 'react'
import {
  Dot,
  Line,
  Oval,
  path,
  polar,
  seriesPath,
  Shape,
  straightStarPath,
  times,
  url,
} from '#art/kit/index.ts'
import type { FishLook } from '#shared/world/lake/fish-kinds.ts'
import { Eel } from './eel.tsx'
import { Eye, INK } from './eye.tsx'
import { AXIS, MIDDLE, scatter, type FishFrame } from './frame.ts'
import { Skin } from './skin.tsx'

/** Seen from above. */
function Ray({ look, uid }: FishFrame) {
  // Half of n is the reach to the front and rear, roughly, and m the reach of a wing. backOf has
  // its own sizes for this form.
  const [n, m] = [52 * look.length, 42 * look.height]
  const [tip, wing, back] = [MIDDLE + 0.55 * n, MIDDLE - 0.1 * n, MIDDLE - 0.5 * n]
  // One set of heights serves both wings: sign -1 gives the upper, 1 the lower. With m = 40 the
  // wing heights are 2 and 78.
  const side = (sign: 1 | -1) => ({
    near: AXIS + sign * m,
    wing: AXIS + 0.95 * sign * m,
    far: AXIS + 0.6 * sign * m,
  })
  const [up, down] = [side(-1), side(1)]
  return (
    <>
      <Line
        d={path`M${MIDDLE - 0.48 * n} ${AXIS}Q${MIDDLE - n} 44 ${MIDDLE - 1.25 * n} 34`}
        stroke={look.fin}
        sw={2}
      />
      <Skin
        uid={uid}
        d={path`M${tip} ${AXIS}Q${MIDDLE + 0.2 * n} ${up.near} ${wing} ${up.wing}Q${MIDDLE - 0.55 * n} ${up.far} ${back} ${AXIS}Q${MIDDLE - 0.55 * n} ${down.far} ${wing} ${down.wing}Q${MIDDLE + 0.2 * n} ${down.near} ${tip} ${AXIS}Z`}
      >
        {times(12, (k) => (
          <Dot
            x={MIDDLE - 0.4 * n + scatter(37, k) * 0.85 * n}
            y={AXIS - 0.7 * m + scatter(61, k) * 1.4 * m}
            r={1 + 0.5 * (k % 3)}
            fill={look.patternColor ?? '#fff'}
            o={0.7}
          />
        ))}
      </Skin>
      <Line
        d={path`M${MIDDLE + 0.1 * n} ${AXIS - 0.7 * m}L${MIDDLE - 0.35 * n} ${AXIS - 0.4 * m}`}
        stroke="#fff"
        sw={1.6}
        o={0.35}
      />
      <Eye look={look} x={MIDDLE + 0.25 * n} y={35} r={2.6} />
      <Eye look={look} x={MIDDLE + 0.25 * n} y={45} r={2.6} />
    </>
  )
}

/**
 * Fixed coordinates: the look's length and height do not change this outline, and backOf uses
 * fixed radii for it as well. Moving it means moving the fins, the bands and the eye too.
 */
const SEAHORSE =
  'M66 14C73 11.6 81 14.6 84 20L92 22V26L84.4 27Q82 27.8 80 27C76 31.4 75.4 37.4 72 44C71 54 68 62.6 60 64C53.6 66.6 47.4 66 46 62C44.4 57 48.4 52.6 52 54C55.4 55.2 56.4 59 54 61C60 58.6 60.6 52 60 46C56.6 38 56.4 29 60 22C61 18 63 15.4 66 14Z'

/**
 * The fins are painted first so that the skin covers their roots. The bands run from y = 28 to 63,
 * in steps of 5.
 */
const Seahorse = ({ look, uid }: FishFrame) => (
  <>
    <Shape d="M60 24Q49 26 50.6 33Q51 40 59.4 41Z" fill={url(`${uid}fin`)} />
    <Shape d="M62.6 16.4L61 8.6L65.4 11.6L67.6 6L70 11L74.4 8L73.4 14.6Z" fill={look.fin} />
    <Skin uid={uid} d={SEAHORSE}>
      <Line
        d={seriesPath(8, (k) => path`M52 ${28 + 5 * k}H80`)}
        stroke={look.patternColor ?? '#000'}
        sw={1.1}
        o={0.6}
      />
    </Skin>
    <Eye look={look} x={74} y={20} r={2.6} />
  </>
)

function Puffer({ look, uid }: FishFrame) {
  // The same radius that backOf gives this form. The look's height plays no part, as the body is a
  // circle.
  const p = 22 * look.length + 4
  // Takes radians, while polar is given degrees.
  const rim = (radius: number, angle: number) => polar(radius, (180 / Math.PI) * angle, MIDDLE, AXIS)
  // The tail starts 2 inside the circle, which is painted later and hides the join.
  const x = MIDDLE - p + 2
  return (
    <>
      <Shape d={path`M${x} 36L${x - 12} 30Q${x - 9} 40 ${x - 12} 50L${x} 44Z`} fill={url(`${uid}fin`)} />
      {times(18, (k) => {
        // Eighteen spines, 20 degrees apart, make a full turn. At length 1 the radius is 26: a
        // spine has its feet at 24, under the body painted after it, and its tip at 31.
        const angle = (Math.PI * k) / 9
        return (
          <Shape
            d={[rim(p - 2, angle), rim(p + 5, angle + 0.08), rim(p - 2, angle + 0.17)]}
            fill={look.fin}
          />
        )
      })}
      <Dot x={MIDDLE} y={AXIS} r={p} fill={url(`${uid}body`)} />
      <Dot x={MIDDLE} y={AXIS} r={p} fill={url(`${uid}shade`)} />
      {times(12, (k) => (
        <Dot
          x={MIDDLE - 0.6 * p + scatter(37, k) * 1.2 * p}
          y={AXIS - 0.6 * p + scatter(61, k) * 0.8 * p}
          r={1.2}
          fill={look.patternColor ?? '#000'}
          o={0.6}
        />
      ))}
      <Oval x={MIDDLE - 0.3 * p} y={AXIS - 0.5 * p} rx={0.35 * p} ry={0.18 * p} fill="#fff" o={0.45} />
      <Eye look={look} x={MIDDLE + 0.45 * p} y={AXIS - 0.25 * p} r={4.4} />
      <Line d={path`M${MIDDLE + 0.75 * p - 3} ${AXIS + 0.25 * p + 1.4}q3 -3 6 0`} stroke={INK} sw={1.2} />
    </>
  )
}

function Moonfish({ look, uid }: FishFrame) {
  // Half of the width and of the height. The two arcs of the body use them as radii, and backOf
  // repeats them, so keep the numbers equal.
  const [u, v] = [26 * look.length, 24 * look.height]
  const fin = url(`${uid}fin`)
  // The tail's front edge lies 4 inside the body. The tall fins follow v, but stand between x = 43
  // and 56 whatever the length is.
  const tail = MIDDLE - u + 4
  return (
    <>
      <Shape
        d={path`M${tail} ${AXIS - 0.7 * v}Q${MIDDLE - u - 8} ${AXIS} ${tail} ${AXIS + 0.7 * v}Z`}
        fill={fin}
      />
      <Shape
        d={path`M44 ${AXIS - 0.8 * v}Q43 ${AXIS - v - 14} 47 ${AXIS - v - 22}Q56 ${AXIS - v - 12} 56 ${AXIS - 0.9 * v}Z`}
        fill={fin}
      />
      <Shape
        d={path`M44 ${AXIS + 0.8 * v}Q43 ${AXIS + v + 14} 47 ${AXIS + v + 22}Q56 ${AXIS + v + 12} 56 ${AXIS + 0.9 * v}Z`}
        fill={fin}
      />
      <Skin
        uid={uid}
        d={path`M${MIDDLE - u} ${AXIS}a${u} ${v} 0 1 1 ${2 * u} 0a${u} ${v} 0 1 1 ${-2 * u} 0Z`}
      >
        <Shape
          d={seriesPath(16, (k) =>
            straightStarPath(
              MIDDLE - u + scatter(37, k) * 2 * u,
              AXIS - v + scatter(59, k) * 2 * v,
              1 + 0.7 * (k % 3),
              0.3,
            ),
          )}
          fill={look.patternColor ?? '#fff'}
          o={0.9}
        />
      </Skin>
      <Eye look={look} x={MIDDLE + 0.55 * u} y={AXIS - 0.2 * v} r={3.6} />
      <Line d={path`M${MIDDLE + u - 4} 43q2 1.6 4 0`} stroke="#fff" sw={1} />
    </>
  )
}

/**
 * A form missing here is drawn as StandardFish. A new one also needs a case in backOf, or its
 * crest follows the standard back. These forms do not call Worn, so the extras in EXTRAS do not
 * appear on them; the eel draws its horns itself.
 */
export const OTHER_FORMS: Partial<Record<FishLook['form'], (fish: FishFrame) => ReactNode>> = {
  arraia: Ray,
  cavalo: Seahorse,
  serpente: Eel,
  baiacu: Puffer,
  lua: Moonfish,
}
