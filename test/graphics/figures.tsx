import type { Samples } from '#art/gallery/samples.tsx'
import type { Sheet } from './sheet.tsx'

/** Each drawing fills most of its cell, and leaves room above it for ears and hats. */
export const sheetOf = (samples: Samples): Sheet =>
  Object.fromEntries(
    Object.entries(samples).map(([label, draw]) => [
      label,
      () => <div className="sheet-figure">{draw(120)}</div>,
    ]),
  )
