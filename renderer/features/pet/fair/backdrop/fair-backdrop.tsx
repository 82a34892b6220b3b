/*
 * Composes the whole fair backdrop from its parts, back to front, in three stacked drawings: sky
 * and sun, then the scenery, then the grain and vignette. The order of the elements is the order
 * of painting, so the wall hides the foot of the skyline and the gate stands before the wall. All
 * parts get the same id prefix, because the gradients are defined once, in the first drawing.
 */
import { memo, useId } from 'react'
import { Box, Dot, times, url } from '#art/kit/index.ts'
import { FlowerField, GrainVignette, GrassTuft, MapDrawing, parkMiller } from '../../world/scenery/index.ts'
import { FairDefs } from './defs.tsx'
import { FairGate } from './gate.tsx'
import { FairAvenue, FairCobbles, FairRose } from './ground.tsx'
import { FairLampPost, FairProps } from './props.tsx'
import { FairSkyline } from './skyline.tsx'
import { FairBackWall } from './wall.tsx'

const FAIR_SUN = { x: 56, y: 30 }

/** The market square, seen from the front. */
export const FairBackdrop = memo(function FairBackdrop() {
  // Unique to this instance, so two backdrops on one page don't share gradient ids.
  const p = `fr${useId()}`
  return (
    <>
      {/* The sun fades at dusk; apart from the rest, it alone is painted again. */}
      <MapDrawing box={[0, 0, 480, 120]}>
        <FairDefs p={p} />
        <Box w={480} h={120} fill={url(`${p}sky`)} />
        <g className="wld-day">
          <Dot {...FAIR_SUN} r={56} fill={url(`${p}sun`)} />
          <Dot {...FAIR_SUN} r={9} fill="#fffdf2" />
        </g>
      </MapDrawing>
      <MapDrawing>
        <FairSkyline p={p} />
        <FairBackWall p={p} />
        <FairCobbles p={p} />
        <FlowerField x0={0} x1={480} y0={106} y1={112} n={16} seed={9} />
        <FairAvenue />
        <FairRose />
        <FairGate p={p} />
        <FairProps p={p} />
        <FairLampPost p={p} x={168} y={152} />
        {times(40, (n) => {
          // A generator for each tuft keeps its place fixed between renders, whichever others are
          // dropped.
          const next = parkMiller(600 + n)
          const [x, y] = [480 * next(), 108 + 192 * next()]
          // The square itself stays bare.
          if ((x > 100 && x < 380) || y < 112) return null
          // Lower tufts are nearer and taller: 5.5 at y 150, 8 at y 300.
          return <GrassTuft x={x} y={y} h={3 + (5 * y) / 300} color="#5f8a34" tip="#a8c766" seed={n} />
        })}
      </MapDrawing>
      <MapDrawing>
        <GrainVignette p={p} />
      </MapDrawing>
    </>
  )
})
