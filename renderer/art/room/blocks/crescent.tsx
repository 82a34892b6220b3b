import { path, polar, Shape } from '../../kit/index.ts'
import type { Paint } from '../../kit/shapes.tsx'

type Disc = readonly [x: number, y: number, r: number]

/** A `disc` less a `bite`, as one outline: the sky shows through, whatever it is. The two must cross. */
export function Crescent({ disc, bite, ...paint }: { disc: Disc; bite: Disc } & Paint) {
  const [x, y, radius] = disc
  const [biteX, biteY, biteRadius] = bite
  const apart = Math.hypot(biteX - x, biteY - y)
  // From the disc's centre towards the bite, up to the chord between the horns.
  const toChord = (apart ** 2 + radius ** 2 - biteRadius ** 2) / (2 * apart)
  const opening = toDegrees(Math.atan2(biteY - y, biteX - x))
  const halfOpen = toDegrees(Math.acos(toChord / radius))
  const [hornX, hornY] = polar(radius, opening - halfOpen, x, y)
  const [otherX, otherY] = polar(radius, opening + halfOpen, x, y)
  const back = path`A${radius} ${radius} 0 ${toChord > 0 ? 1 : 0} 0 ${otherX} ${otherY}`
  const hollow = path`A${biteRadius} ${biteRadius} 0 ${toChord > apart ? 1 : 0} 1 ${hornX} ${hornY}`
  return <Shape d={path`M${hornX} ${hornY}${back}${hollow}Z`} {...paint} />
}

const toDegrees = (radians: number) => (radians * 180) / Math.PI
