import { arch, FACE_HEIGHT, FACE_WIDTH, line, type Pen } from './strokes.ts'

const CRACKS = 7

/** The same look always cracks in the same place. */
export function drawCracks(
  pen: Pen,
  { hat, eyes, color }: { hat: number; eyes: number; color?: number },
): void {
  let seed = color === undefined ? 0 : hat * 7 + eyes * 3 + color * 11 + 5
  // The plain product loses its low bits; `Math.imul` would draw another pattern.
  const random = () => (seed = (seed * 1103515245 + 12345) & 0x7fffffff) / 0x7fffffff
  const centreX = 150 + 70 * random()
  const centreY = 24 + 40 * random()

  pen.save()
  const spot = pen.createRadialGradient(centreX, centreY, 2, centreX, centreY, 46)
  spot.addColorStop(0, 'rgba(0,0,0,.75)')
  spot.addColorStop(1, 'rgba(0,0,0,0)')
  pen.fillStyle = spot
  pen.fillRect(0, 0, FACE_WIDTH, FACE_HEIGHT)

  pen.strokeStyle = 'rgba(235,245,255,.85)'
  pen.lineCap = 'round'
  for (let crack = 0; crack < CRACKS; crack++) {
    let heading = (crack / CRACKS) * Math.PI * 2 + 0.6 * random()
    let [x, y] = [centreX, centreY]
    const points = [x, y]
    for (let left = 3 + Math.floor(4 * random()); left > 0; left--) {
      heading += (random() - 0.5) * 0.9
      const length = 14 + 20 * random()
      x += Math.cos(heading) * length
      y += Math.sin(heading) * length
      points.push(x, y)
    }
    line(pen, 3.2, ...points)
  }
  arch(pen, 2, centreX, centreY, 12, 0, 2)
  pen.restore()
}
