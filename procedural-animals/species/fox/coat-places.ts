/*
 * Tells the coat where each vertex lies on the fox and how much of the light underside colour it
 * shows. `placeFinder` hands the fox's measures to `carnivorePlaceFinder`, and `bellyFinder`
 * supplies the function that rates lightness from a place. That rating is taken from the body
 * zone, blended with the leg's own where a leg begins, and then raised on undersides. Heights come
 * from the rig's joints, so the markings follow the fox's build.
 */
import { fbmNoise3 } from '../../core/noise.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vScale } from '../../core/vec.ts'
import { axisFinder } from '../../kit/anatomy.ts'
import { carnivorePlaceFinder, type CarnivorePlace } from '../../kit/carnivore-coat.ts'
import { headOf } from './head.ts'
import { towardHead } from './regions.ts'
import type { FoxParams } from './variation.ts'

export function placeFinder(context: CoatContext<FoxParams>): (vertex: number) => CarnivorePlace {
  const elbow = context.rig.J.elbowL[1]
  return carnivorePlaceFinder(context, {
    toHead: headOf(context.params).local,
    towardHead,
    borders: { tail: 0.012, head: 0.006, seam: 0.012 },
    undersides: [elbow + 0.1, elbow + 0.05],
    belly: bellyFinder(context),
    axisOf: axisFinder(context),
    hair: {
      nose: [0, -0.01, 0.165],
      cheeks: { behind: 0.01, beside: 0.03, toward: [0.7, -0.6, -0.7] },
      neck: 0.55,
    },
    noise: { coarse: 12, fine: 70, broad: 6 },
  })
}

/** How far a fox shows the light colour from below. */
function bellyFinder({ rig: { J }, params }: CoatContext<FoxParams>): (place: CarnivorePlace) => number {
  const knee = J.kneeL[1]
  const back = J.thoraxRear[1]
  // With `bib` at 1 the bib starts to show 0.13 above the elbow and is full 0.035 lower.
  const bibTop = J.elbowL[1] + 0.13 * params.bib
  const bibEnd = J.shoulderL[2] - 0.05

  const ofTrunk = ({ point, normal: [, up, ahead] }: CarnivorePlace) => {
    const [x, y, z] = point
    let light = smoothstep(-0.45, -0.85, up)
    if (z > bibEnd) {
      // Noise moves the height that is tested, which makes the bib's upper edge ragged instead of
      // level.
      const frayed = y + 0.012 * (fbmNoise3(...vScale(point, 40), 2) - 0.5)
      const bib =
        smoothstep(bibTop, bibTop - 0.035, frayed) *
        smoothstep(0.042, 0.018, Math.abs(x)) *
        smoothstep(-0.3, 0.35, ahead)
      light = Math.max(light, bib)
    }
    // Fades out all light colour near the height of the back, the bib's included.
    return light * smoothstep(back - 0.02, back - 0.08, y)
  }

  const ofBody = (place: CarnivorePlace) => {
    const {
      normal: [aside, up, ahead],
      onHead,
      zone,
    } = place
    switch (zone) {
      case 'trunk':
        return ofTrunk(place)
      case 'neck':
        // Throat and front are light, sides dark: a normal pointing straight down or straight
        // ahead gives 1, one pointing straight sideways 0.
        return smoothstep(0.4, -0.05, up + 0.65 * Math.abs(aside) - 0.45 * Math.max(0, ahead))
      case 'head':
      case 'jaw':
        return smoothstep(-0.028, -0.05, onHead[1]) * smoothstep(-0.1, -0.6, up) + (zone === 'jaw' ? 0.8 : 0)
      default:
        // Ears and tail get nothing here, as their painters choose their own colours.
        return 0
    }
  }

  const ofLeg = ({ point: [x, y], normal: [aside, up], front }: CarnivorePlace) => {
    // Mirrors the sideways part of the normal, so that negative means toward the other leg on both
    // sides.
    const inward = smoothstep(0.1, -0.6, x >= 0 ? aside : -aside)
    // Both parts fade out around the knee, which leaves the lower leg dark. Front legs get 0.4 of
    // the inner light, at most 0.3 against 0.75 behind.
    return (
      0.75 * inward * smoothstep(knee - 0.01, knee + 0.05, y) * (front ? 0.4 : 1) +
      0.4 * smoothstep(-0.3, -0.85, up) * smoothstep(knee - 0.02, knee + 0.04, y)
    )
  }

  return (place) => {
    const light = place.leg ? lerp(ofBody(place), ofLeg(place), place.leg) : ofBody(place)
    // A lower limit, not an addition: areas that are already lighter stay as they are.
    return Math.max(light, 0.6 * place.underside * smoothstep(-0.1, -0.5, place.normal[1]))
  }
}
