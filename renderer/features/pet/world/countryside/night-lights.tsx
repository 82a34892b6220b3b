import { memo, useId } from 'react'
import { Dot, each, Fade, Radial, times, url } from '#art/kit/index.ts'
import { MapDrawing, parkMiller } from '../scenery/index.ts'

const LAMPS = [
  [81, 117, 20, 1],
  [130, 128, 14, 1],
  [81, 96, 12, 0.6],
]

/** Over the night's veil. */
export const CampoNightLights = memo(function CampoNightLights() {
  const uid = useId()
  const next = parkMiller(7)
  return (
    <>
      <MapDrawing>
        <Radial
          id={`g${uid}`}
          stops={[
            [0, '#ffe7a3', 0.95],
            [0.4, '#fbbf24', 0.4],
            [1, '#f59e0b', 0],
          ]}
        />
        <Radial
          id={`m${uid}`}
          stops={[
            [0, '#f1f5ff', 0.8],
            [1, '#b9c7ff', 0],
          ]}
        />
        <Dot x={400} y={30} r={26} fill={url(`m${uid}`)} />
        <Dot x={400} y={30} r={8} fill="#eef2ff" />
        {each(LAMPS, ([x, y, r, o]) => (
          <Dot x={x} y={y} r={r} o={o} fill={url(`g${uid}`)} />
        ))}
      </MapDrawing>
      <MapDrawing box={[0, 180, 480, 120]} moves>
        <Radial
          id={`f${uid}`}
          stops={[
            [0, '#ecfccb'],
            [1, '#a3e635', 0],
          ]}
        />
        {times(12, (k) => (
          <Dot x={20 + 440 * next()} y={190 + 100 * next()} r={3.4} fill={url(`f${uid}`)}>
            <Fade v={[1, 0.15, 1]} d={2.7} b={0.45 * k} ease />
          </Dot>
        ))}
      </MapDrawing>
    </>
  )
})
