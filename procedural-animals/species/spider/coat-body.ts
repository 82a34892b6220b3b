/*
 * Works out the colour, hair and pattern of a point on a spider's abdomen or carapace. Both start
 * from a plain cover, judged by how far the surface faces up, and then add what is special to a
 * tarantula or to the other kind. Patterns are distances, negative inside, so a minimum joins
 * shapes and a maximum trims them. The abdomen is computed afresh for each point, while the
 * carapace first prepares what holds for the whole animal and returns a painter for its points.
 */
import { mixColor } from '../../core/coat-kit.ts'
import { eyeFrame } from '../../core/rig/eye-frame.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { vLength, vSub, type Rgb, type Vec3 } from '../../core/vec.ts'
import type { CoatPlan, Cover, Skin } from './coat-plan.ts'
import { metres } from './dims.ts'
import { spiderEyes } from './eyes.ts'

export function coverAbdomen(plan: CoatPlan, skin: Skin): Cover {
  const { dims, palette } = plan
  const { point, normal, bone } = skin
  const middle = metres(dims.abdomen.c)
  const radii = metres(dims.abdomen.r)
  /** 1 at the front end, −1 at the rear. */
  const front = (point[2] - middle[2]) / radii[2]
  // 0 on the flanks and below, 1 where the surface faces well upward.
  const top = smoothstep(-0.1, 0.55, normal[1])
  const upper = mixColor(palette.abdSide, palette.abdomen, top)
  const cover: Cover = {
    colour: mixColor(palette.venter, upper, smoothstep(-0.75, -0.2, normal[1])),
    hair: 0,
    gloss: 0.03,
    lay: [0, -0.15 * front, -1],
  }
  // Fields from the special cover replace those of the plain one. The tarantula's has no colour,
  // so it keeps the plain colour.
  Object.assign(
    cover,
    plan.tarantula
      ? tarantulaAbdomen(plan, skin, middle, radii)
      : wolfAbdomen(plan, skin, cover.colour, { radii, front, top }),
  )
  if (bone.name === 'spinnerets') return { ...cover, colour: palette.spinneret, hair: 0.3 * cover.hair }
  // The stalk also moves the abdomen's front, which keeps its hair.
  const onStalk = bone.name === 'pedicel' && normal[2] < 0.5
  return onStalk ? { ...cover, hair: 0.4 * cover.hair } : cover
}

/** A dark heart in front, and rows of pale spots and chevrons behind it. */
function wolfAbdomen(
  { palette, mm, patternScale, contrast }: CoatPlan,
  { point, normal, coarse, fine }: Skin,
  ground: Rgb,
  { radii, front, top }: { radii: Vec3; front: number; top: number },
): Partial<Cover> {
  // With the sign dropped, the left and right sides get the same shapes.
  const aside = Math.abs(point[0])
  // Half the heart's width: 0.95 `mm` at its front end, narrowing to 0.15 `mm` one abdomen radius
  // farther back.
  const heart = (0.95 - 0.8 * clamp(0.95 - front, 0, 1)) * mm
  const fromHeart = (aside - (front > -0.1 ? heart : 0)) / mm
  // The edges run from high to low, so this is 1 inside the heart and 0 outside. The last factor
  // lets it fade out toward the rear.
  const dark = smoothstep(0.3, -0.2, fromHeart) * top * contrast * smoothstep(-0.2, 0.2, front)
  const colour = mixColor(ground, palette.heart, dark)
  // A thin line on both sides of the heart's edge, negative within 0.08 `mm` of it.
  const outline = (Math.abs(aside - heart) - 0.08 * mm) * patternScale
  // Only from above.
  const outlined = top > 0.3 && front > -0.05 && front < 0.95

  let spots = Infinity
  let chevrons = Infinity
  // The rows lie at −0.12, −0.32, −0.52 and −0.72 of the length radius. Toward the rear their
  // spots shrink and move closer to the middle.
  for (let row = 0; row < 4; row++) {
    const at = -0.12 - 0.2 * row
    const spot = Math.hypot(aside - radii[0] * (0.3 - 0.03 * row), (front - at) * radii[2])
    spots = Math.min(spots, spot - 0.32 * mm * (1 - 0.15 * row))
    // The target moves forward with the distance from the middle, so each chevron points to the
    // rear.
    const bent = Math.abs(front - (at + (0.25 * aside) / radii[0])) * radii[2]
    chevrons = Math.min(chevrons, bent - 0.1 * mm * (1 - 0.2 * row))
  }
  // Keeps the chevrons within 0.3 of the radius from the middle and breaks them up wherever the
  // fine noise exceeds −0.2.
  chevrons = Math.max(chevrons, aside - 0.3 * radii[0], 0.25 * mm * (fine + 0.2))
  // A stripe along each flank at 0.72 of the radius, with edges that stray by the coarse noise.
  const stripe = Math.abs(aside / radii[0] - 0.72) * radii[0] - 0.35 * mm + 0.3 * mm * coarse
  return {
    colour: [colour[0] * (1 + 0.3 * fine), colour[1] * (1 + 0.28 * fine), colour[2] * (1 + 0.24 * fine)],
    hair: 0.9 * mm * (1 + 0.25 * fine),
    mark: outlined ? Math.min(1, outline) : 1,
    pattern: {
      distance: (Math.min(spots, chevrons, stripe) + 0.2 * mm * fine) * patternScale * 0.6,
      colour: palette.chevron,
      strength: top * contrast * 0.8 * smoothstep(-0.35, 0.1, normal[1]),
    },
  }
}

/** Long hair, which some have rubbed off above the rear. */
function tarantulaAbdomen(
  { palette, mm, patternScale, params }: CoatPlan,
  { point, normal, coarse, fine }: Skin,
  middle: Vec3,
  radii: Vec3,
): Partial<Cover> {
  const [x, y, z] = vSub(point, middle)
  // Measured in radii from a centre high on the abdomen and behind its middle. For a bald spider
  // no hair grows within 0.28 of it, and all of it from 0.42 on; the noise roughens the edge.
  const fromPatch = Math.hypot(
    x / radii[0],
    (y - 0.7 * radii[1]) / radii[1],
    (z + 0.35 * radii[2]) / radii[2],
  )
  const grows = params.bald ? smoothstep(0.28, 0.42, fromPatch + 0.05 * coarse) : 1
  // Without noise the hair is 5 `mm` long on top and 1.2 `mm` underneath. The pattern's distance
  // stays negative unless the noise is very strong, so its strength alone decides where it shows.
  return {
    hair: ((3.8 + 1.2 * fine) * mm * smoothstep(-0.9, -0.3, normal[1]) + 1.2 * mm) * grows,
    pattern: {
      distance: (-0.5 + 0.2 * coarse) * mm * patternScale,
      colour: palette.chevron,
      strength: smoothstep(-0.4, 0.3, normal[1]) * (0.4 + 0.3 * fine),
    },
  }
}

export function carapacePainter(plan: CoatPlan): (skin: Skin) => Cover {
  const { J, palette, tarantula, mm, params, dims } = plan
  const rear = J.pedA[2]
  const length = J.front[2] - rear
  // Both eyes of each pair, with a rim somewhat wider than the eye itself.
  const eyes = spiderEyes(params).flatMap((spec) =>
    ([1, -1] as const).map((side) => ({ at: eyeFrame(spec, J.ceph, side).c, rim: 1.35 * spec.r })),
  )
  return (skin) => {
    const { point, normal, bone } = skin
    const [x, , z] = point
    const up = normal[1]
    const along = (z - rear) / length
    const halfWidth = carapaceHalfWidth(along, 0.0005 * dims.carapace.wid, 0.0005 * dims.carapace.headW)
    // Distance to the nearest rim, negative inside it; the starting 1 stands for far away.
    const fromEyes = eyes.reduce((least, { at, rim }) => Math.min(least, vLength(vSub(point, at)) - rim), 1)
    const ground = mixColor(palette.venter, palette.carapace, smoothstep(-0.55, -0.1, up))
    // Full darkness reaches 0.05 `mm` from the rim and would fade out by 0.5 `mm`. A tarantula's
    // stops at 0.3 `mm`, which leaves a clearer edge.
    const dark = fromEyes < (tarantula ? 0.3 : 0.5) * mm ? smoothstep(0.5 * mm, 0.05 * mm, fromEyes) : 0
    const inFace = bone.name === 'head' && up > 0.2 && z > J.front[2] - 1.5 * mm
    // Hair is absent at the eyes and reaches its full length 0.6 `mm` from their rims. It is
    // halved underneath and shortened in the face. The spread at the end adds the pattern without
    // touching these fields.
    return {
      colour: mixColor(ground, palette.ocular, dark),
      hair:
        (tarantula ? 1.1 : 0.72) *
        mm *
        smoothstep(0.05 * mm, 0.6 * mm, fromEyes) *
        (up < -0.5 ? 0.5 : 1) *
        (inFace ? 0.6 : 1),
      gloss: fromEyes < 0.3 * mm ? 0.4 : 0.05,
      lay: [x, 0, z - J.ceph[2] - mm],
      ...(tarantula ? paleRim(plan, skin, halfWidth) : stripes(plan, skin, along, halfWidth)),
    }
  }
}

/** Half the carapace's width; `along` runs from its rear to its front. */
function carapaceHalfWidth(along: number, widest: number, head: number): number {
  // Behind the widest place the outline follows an ellipse; at the rear end it still has about
  // 0.29 of the full width. The floor of 0.05 serves points farther back, where the root would
  // otherwise become NaN.
  if (along < 0.45) return widest * Math.sqrt(Math.max(0.05, 1 - ((0.45 - along) / 0.47) ** 2))
  return lerp(widest, head, smoothstep(0.45, 0.85, along))
}

function paleRim(
  { mm, palette, patternScale, params }: CoatPlan,
  { point, normal }: Skin,
  halfWidth: number,
): Partial<Cover> {
  const up = normal[1]
  const out = Math.abs(point[0]) / Math.max(halfWidth, 1e-5)
  // Positive inside 0.78 of the half-width, so the middle stays free. Beyond that the rim shows
  // where the normal's height exceeds about 0.13.
  const inside = Math.max(0.78 - out, 0) * halfWidth - 0.06 * mm + (0.25 - up) * 0.5 * mm
  return {
    pattern: {
      distance: up < -0.2 ? 1 : inside * patternScale,
      colour: palette.margin,
      strength: (params.morph === 'pinktoe' ? 0.3 : 1) * smoothstep(-0.2, 0.2, up),
    },
  }
}

/** A pale stripe in the middle and a band on each side, with dark lines between them. */
function stripes(
  { mm, palette, patternScale, contrast, J }: CoatPlan,
  { point, normal, coarse, fine }: Skin,
  along: number,
  halfWidth: number,
): Partial<Cover> {
  const up = normal[1]
  const top = smoothstep(-0.15, 0.35, up)
  const aside = Math.abs(point[0])
  // Half the stripe's width in `mm`: it grows from 0.4 at the rear to 0.85, then is 0.5 from 0.72
  // onward and narrows to 0.35 in front.
  const stripe =
    along > 0.72 ? 0.5 - 0.15 * smoothstep(0.72, 0.95, along) : 0.4 + 0.45 * smoothstep(0.1, 0.55, along)
  const median = aside - stripe * mm + 0.12 * mm * fine
  // Centred at 0.8 of the half-width, so it covers about 0.67 to 0.93 of it.
  const band =
    Math.abs(aside / Math.max(halfWidth, 1e-5) - 0.8) * halfWidth - 0.13 * halfWidth + 0.1 * mm * coarse
  // Ends the bands where the surface turns downward and in the front fifth.
  const sides = Math.max(band, (0.15 - up) * 3 * mm, (along - 0.8) * 8 * mm)

  let lines = Infinity
  const fromMiddle = point[2] - (J.pedA[2] + 0.36 * (J.front[2] - J.pedA[2]))
  // Four lines on each side fan out from a point 0.36 of the way from rear to front, the first
  // pointing forward and the last backward. `out` is the distance along a line; the cross product
  // gives the distance from it. Each line leaves the centre free and thins toward the margin.
  for (let line = 0; line < 4; line++) {
    const angle = -0.95 + 0.62 * line
    const [x, z] = [Math.cos(angle), -Math.sin(angle)]
    const out = aside * x + fromMiddle * z
    if (out <= 0.4 * mm || out >= 0.95 * halfWidth) continue
    lines = Math.min(lines, Math.abs(aside * z - fromMiddle * x) - 0.08 * mm * (1 - out / halfWidth))
  }
  // With no line in reach `lines` is still Infinity, which the minimum turns into 1, far from any
  // mark.
  return {
    mark: top > 0.2 ? Math.min(1, lines * patternScale) : 1,
    pattern: {
      distance: Math.min(median, sides) * patternScale,
      colour: palette.stripe,
      strength: top * contrast,
    },
  }
}
