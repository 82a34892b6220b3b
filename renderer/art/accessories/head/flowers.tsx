/*
 * Draws a ring of flowers across the top of the head and a single sunflower worn to one side. Both
 * lean on polar, which turns a radius and an angle in degrees into x and y, with -90 pointing
 * straight up. The ring is sized from R, while the sunflower uses fixed numbers inside HeadScale.
 */
import {
  At,
  Dot,
  each,
  Line,
  Oval,
  path,
  polar,
  polylinePath,
  seriesPath,
  Shape,
  times,
  Turning,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { HeadScale } from '../kit/head.tsx'

export function FlowerCrown({ hx, hy, R }: AccessoryGeometry) {
  const vine = 0.99 * R
  // The vine's right end; the left one is its mirror. The arc covers 150 degrees, from -165 to
  // -15, so its large-arc flag is 0. A span over 180 would need 1.
  const [endX, endY] = polar(vine, -15)
  return (
    <At x={hx} y={hy}>
      <Line d={path`M${-endX} ${endY}A${vine} ${vine} 0 0 1 ${endX} ${endY}`} stroke="#4ade80" sw={2.4} />
      {each([-140, -106, -74, -40], (angle) => (
        <Oval y={-vine} rx={2} ry={4.2} turn={[angle + 90, 0, 0]} fill="#22c55e" />
      ))}
      {each([-155, -122, -90, -58, -25], (angle) => {
        // Flowers sit 2 percent outside the vine, and the turn of angle + 90 points their tops
        // away from the head: 0 at -90, -65 at -155.
        const [x, y] = polar(1.02 * vine, angle)
        return (
          <At x={x} y={y} turn={angle + 90} scale={angle === -90 ? 1.15 : 0.9}>
            {times(6, (petal) => (
              <Oval
                y={-4.2}
                rx={2.2}
                ry={3.6}
                turn={[60 * petal, 0, 0]}
                fill="#fff"
                stroke="#e5e7eb"
                sw={0.4}
              />
            ))}
            <Dot r={2.2} fill="#facc15" />
          </At>
        )
      })}
    </At>
  )
}

const SUNFLOWER_PETAL = 'M0 -4Q-5.4 -9.75 0 -15.5Q5.4 -9.75 0 -4Z'
/**
 * The golden angle in degrees. Successive seeds turned by it do not line up in spokes.
 */
const GOLDEN_ANGLE = 137.508

export function Sunflower(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <At x={-19} y={-24} turn={-14}>
        <Shape d="M-1 10Q-14 11 -15 26Q-2 24 -1 10Z" turn={25} fill="#16a34a" stroke="#166534" sw={0.8} />
        <Turning v={[-3, 3, -3]} d={4}>
          <At scale={1.06}>
            {times(12, (petal) => (
              <Shape d={SUNFLOWER_PETAL} turn={15 + 30 * petal} fill="#f59e0b" stroke="#b45309" sw={0.5} />
            ))}
          </At>
          {times(12, (petal) => (
            <Shape d={SUNFLOWER_PETAL} turn={30 * petal} fill="#fcd34d" stroke="#d97706" sw={0.5} />
          ))}
          <Line
            d={seriesPath(12, (petal) => polylinePath([polar(6.5, 30 * petal), polar(12.5, 30 * petal)]))}
            stroke="#f59e0b"
            sw={0.5}
          />
          <Dot r={6.2} fill="#78350f" stroke="#451a03" sw={1} />
          <Dot r={4.2} fill="#451a03" o={0.55} />
          {times(22, (seed) => {
            // The square root keeps seed density even as the radius grows. Seed 3 lands at radius
            // 1.9, and the last, seed 21, at about 4.46, well inside the 6.2 disc.
            const [x, y] = polar(0.95 * Math.sqrt(seed + 1), seed * GOLDEN_ANGLE)
            return <Dot x={x} y={y} r={0.55} fill={seed % 2 ? '#a16207' : '#d97706'} />
          })}
          <Line d="M-4.4 -2.8A5.2 5.2 0 0 1 -1 -5" stroke="#fde68a" sw={0.9} o={0.6} />
        </Turning>
      </At>
    </HeadScale>
  )
}
