import { CavePostcardArt } from '#features/pet/world/postcards/cave-art.tsx'
import { FarmPostcardArt } from '#features/pet/world/postcards/farm-art.tsx'
import { VillagePostcardArt } from '#features/pet/world/postcards/village-art.tsx'
import { drawTrailPrint } from '#features/pet/world/trails/draw-print.ts'
import { TRAIL_LIFETIME } from '#features/pet/world/trails/prints.ts'
import { LUX_TRAILS } from '#shared/pet/luxury.ts'
import type { Sheet } from '../graphics/sheet.tsx'

const AGES = [0, 0.04, 0.2, 0.4, 0.6, 0.8, 0.95]

const Trail = ({ kind }: { kind: (typeof LUX_TRAILS)[number] }) => (
  <canvas
    width={480}
    height={120}
    style={{ background: '#6f9f3c' }}
    ref={(canvas) => {
      for (const [n, t] of AGES.entries()) {
        const print = { x: 0, y: 0, at: 0, kind, side: n % 2 ? 1 : -1, seed: (n * 0.37) % 1 } as const
        const at = { x: 40 + 66 * n, y: 84, s: 16 }
        if (canvas) drawTrailPrint(canvas.getContext('2d')!, print, at, t * TRAIL_LIFETIME[kind])
      }
    }}
  />
)

const size = { width: 480, height: 300 }

export default {
  fazenda: () => (
    <div style={size}>
      <FarmPostcardArt />
    </div>
  ),
  vila: () => (
    <div style={size}>
      <VillagePostcardArt />
    </div>
  ),
  caverna: () => (
    <div style={size}>
      <CavePostcardArt />
    </div>
  ),
  ...Object.fromEntries(LUX_TRAILS.map((kind) => [kind, () => <Trail kind={kind} />])),
} satisfies Sheet
