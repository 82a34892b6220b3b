/*
 * Builds the brick wall on both sides of the gate, laying the bricks once from a fixed seed and
 * painting them between a dark backing and a pale coping.
 */
import { Box, each, Shape, url } from '#art/kit/index.ts'
import { blobPath, type Painted, parkMiller } from '../../world/scenery/index.ts'

/** The gate stands in it. */
const GAP = { from: 208, to: 272 }
const MOSS = [18, 70, 120, 300, 352, 430]

function layBricks(): Record<'x' | 'y' | 'w', number>[] {
  const next = parkMiller(8)
  const bricks = []
  for (let course = 0; course < 3; course++) {
    // Odd courses start 6 further right, which staggers the joints.
    for (let x = -4 + 6 * (course % 2); x < 484;) {
      const w = 9 + 7 * next()
      // A brick that reaches into the gap is dropped whole, not cut: one from 200 to 210 goes, and
      // the backing shows in its place.
      if (x + w < GAP.from || x > GAP.to) bricks.push({ x, y: 88 + 6 * course, w })
      x += w + 0.8
    }
  }
  return bricks
}
const BRICKS = layBricks()

export function FairBackWall({ p }: Painted) {
  // Backing and coping stop exactly at the gap, unlike the bricks.
  const halves = [
    [0, GAP.from],
    [GAP.to, 480],
  ]
  return (
    <>
      {each(halves, ([from, to]) => (
        <Box x={from} y={86} w={to - from} h={20} fill="#6f6352" />
      ))}
      <g fill={url(`${p}wall`)}>
        {each(BRICKS, (brick, at) => (
          <Box {...brick} h={5.6} r={1.6} fillOpacity={0.85 + 0.05 * (at % 3)} />
        ))}
      </g>
      {each(halves, ([from, to]) => (
        <Box x={from} y={84} w={to - from} h={4} fill="#cbbfa8" />
      ))}
      {each(MOSS, (x, k) => (
        <Shape d={blobPath(x, 87, 8 + 3 * (k % 3), 2.4, 70 + k, 0.3, 8)} fill="#6f8f3c" fillOpacity={0.85} />
      ))}
      <Box y={104} w={480} h={3} fill="#3b2f22" o={0.25} />
    </>
  )
}
