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

/** A scrolling list of the first `count` accessories, each on a pet. */
export function showWardrobe(count: number): void {
  root.render(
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
    </div>,
  )
}
