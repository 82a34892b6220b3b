import type { ReactElement } from 'react'
import { FarmerFigure } from '#art/farmer-figure.tsx'
import { PlayerStand } from '#features/pet/fair/art/player-stand.tsx'
import { ConstructionSign, StallArt } from '#features/pet/fair/art/stall-art.tsx'
import { STALL_TYPES } from '#shared/pet/stalls.ts'
import type { Sheet } from '../graphics/sheet.tsx'

const framed = (drawing: ReactElement) => () => (
  <div style={{ width: '80%', background: '#9cc46a' }}>{drawing}</div>
)

export default {
  'farmer at her counter': framed(<FarmerFigure />),
  'farmer alone': framed(<FarmerFigure bare />),
  ...Object.fromEntries(
    STALL_TYPES.map(({ id }) => [`stall ${id}`, framed(<StallArt stallType={id} size={400} />)]),
  ),
  'stall sold out': framed(<StallArt stallType="frutas" stockPct={0} size={400} />),
  'stall in construction': framed(<ConstructionSign remainingSec={45} size={400} />),
  'stand with five': framed(<PlayerStand kinds={5} size={400} />),
  'stand being built': framed(<PlayerStand kinds={8} building size={400} />),
} satisfies Sheet
