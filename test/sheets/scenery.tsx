import type { ReactNode } from 'react'
import { cssVars } from '#core/ui/play/style.ts'
import { FairBackdrop } from '#features/pet/fair/backdrop/fair-backdrop.tsx'
import { FairGarlands, FairNightLights } from '#features/pet/fair/backdrop/garlands.tsx'
import { CampoBackdrop } from '#features/pet/world/countryside/backdrop.tsx'
import { CampoForeground } from '#features/pet/world/countryside/foreground.tsx'
import { CampoNightLights } from '#features/pet/world/countryside/night-lights.tsx'
import { CampoScenery } from '#features/pet/world/countryside/scenery.tsx'
import {
  Birds2D,
  Bush2D,
  Cloud2D,
  FlowerField,
  GrassField,
  GrassTuft,
  Pine2D,
  Rock2D,
  SceneryDefs,
  Tree2D,
} from '#features/pet/world/scenery/index.ts'
import type { Sheet } from '../graphics/sheet.tsx'

const p = 'sheet-'
const piece = (box: string, content: ReactNode) => () => (
  <svg viewBox={box} style={{ background: '#9cc46a', width: '100%' }}>
    <SceneryDefs p={p} />
    {content}
  </svg>
)

/** As an area's scene lays them out: the picture, the night's veil, the lights. */
const scene = (night: number, picture: ReactNode, lights: ReactNode) => () => (
  <div
    style={{
      ...cssVars({ night }),
      position: 'relative',
      width: '100%',
      aspectRatio: 1.6,
      isolation: 'isolate',
    }}
  >
    {picture}
    {night > 0 && (
      <>
        <div style={{ position: 'absolute', inset: 0, background: '#0b0a2a', opacity: 0.6 * night }} />
        <div style={{ position: 'absolute', inset: 0, opacity: night }}>{lights}</div>
      </>
    )}
  </div>
)
const campo = (
  <>
    <CampoBackdrop />
    <CampoScenery />
    <CampoForeground />
  </>
)
const fair = (
  <>
    <FairBackdrop />
    <FairGarlands />
  </>
)

export default {
  'fair by day': scene(0, fair, null),
  'fair at night': scene(1, fair, <FairNightLights />),
  'campo by day': scene(0, campo, null),
  'campo at night': scene(1, campo, <CampoNightLights />),
  oak: piece('-45 -75 90 85', <Tree2D p={p} x={0} y={0} seed={33} />),
  willow: piece('-45 -75 90 85', <Tree2D p={p} x={0} y={0} seed={5} kind="willow" />),
  round: piece('-45 -75 90 85', <Tree2D p={p} x={0} y={0} seed={56} kind="round" />),
  pine: piece('-15 -32 30 35', <Pine2D x={0} y={0} h={30} />),
  bush: piece('-20 -25 40 32', <Bush2D p={p} x={0} y={0} seed={41} flowers="#fde68a" />),
  tuft: piece('-8 -10 16 12', <GrassTuft x={0} y={0} />),
  rock: piece('-10 -12 22 16', <Rock2D p={p} x={0} y={0} w={14} seed={8} />),
  sky: piece(
    '0 0 100 60',
    <>
      <Cloud2D p={p} x={40} y={30} w={60} seed={21} />
      <Birds2D x={60} y={10} />
    </>,
  ),
  field: piece(
    '0 0 100 60',
    <>
      <GrassField x0={0} x1={100} y0={5} y1={58} n={30} seed={51} />
      <FlowerField x0={0} x1={100} y0={10} y1={58} n={20} seed={52} />
    </>,
  ),
} satisfies Sheet
