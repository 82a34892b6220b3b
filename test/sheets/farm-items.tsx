import type { ReactElement } from 'react'
import { EnergyIcon, EspigaIcon, NoPowerIcon, QualityStar } from '#features/worlds/icons/marks.tsx'
import type { Sheet } from '../graphics/sheet.tsx'

/** As large as it fits, and as it stands in a row and beside a number, on the ground of the bag. */
const inUse = (draw: (size: number) => ReactElement) => () => (
  <div style={{ display: 'flex', alignItems: 'end', gap: 6, padding: 8, background: '#f0d9ab' }}>
    {draw(84)}
    {draw(30)}
    {draw(14)}
  </div>
)

export default {
  espiga: inUse((size) => <EspigaIcon size={size} />),
  energy: inUse((size) => <EnergyIcon size={size} />),
  'no power': inUse((size) => <NoPowerIcon size={size} />),
  silver: inUse((size) => <QualityStar q={1} size={size} />),
  gold: inUse((size) => <QualityStar q={2} size={size} />),
} satisfies Sheet
