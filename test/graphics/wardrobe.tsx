import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import { sampleLook } from '#art/gallery/samples.tsx'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { ACCESSORIES } from '#shared/pet/accessories.ts'

export { restAllDrawings } from '#art/kit/clock.ts'

const COLUMNS = 6
const ROWS = 3
const SIZE = 96
export const IN_VIEW = COLUMNS * ROWS

const look = sampleLook('gato', 0)
const root = createRoot(document.body.appendChild(document.createElement('div')))
/** The slots in turns, so that the first rows are a fair sample of the whole. */
const mixed = ACCESSORIES.map((_, at) => ACCESSORIES[(at * 46) % ACCESSORIES.length])

const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve))

/** A scrolling list of the first `count` accessories, each on a pet. */
export async function showWardrobe(count: number): Promise<void> {
  const list = (
    <div
      style={{
        display: 'grid',
        grid: `auto-flow ${SIZE}px / repeat(${COLUMNS}, ${SIZE}px)`,
        height: ROWS * SIZE,
        overflow: 'auto',
      }}
    >
      {mixed.slice(0, count).map(({ id }) => (
        <PetFigure key={id} appearance={look} stage={1} accessory={id} size={SIZE} pace={15} />
      ))}
    </div>
  )
  flushSync(() => root.render(list))
  // Only after a frame is it known which are out of view; till then all of them move.
  await nextFrame()
  await nextFrame()
}
