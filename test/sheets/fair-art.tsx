import { FarmerFigure } from '#art/farmer-figure.tsx'
import type { Sheet } from '../graphics/sheet.tsx'

const framed = (drawing: React.ReactElement) => () => (
  <div style={{ width: '80%', background: '#9cc46a' }}>{drawing}</div>
)

export default {
  'farmer at her counter': framed(<FarmerFigure />),
  'farmer alone': framed(<FarmerFigure bare />),
} satisfies Sheet
