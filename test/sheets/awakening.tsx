import { EggMeadow } from '#features/pet/battles/awakening/egg-meadow.tsx'
import type { Egg } from '#shared/pet/egg.ts'
import type { Sheet } from '../graphics/sheet.tsx'

const egg = (look: Partial<Egg>): Egg => ({
  palette: 'galaxia',
  shape: 'classico',
  seed: 5,
  pattern: 'stars',
  sparkle: false,
  ...look,
})
const EGGS = [
  { id: 'a', egg: egg({ palette: 'brasa', pattern: 'marks', shape: 'alto' }) },
  { id: 'b', egg: egg({ seed: 9, pattern: 'spots', sparkle: true }), name: 'Pipoca' },
  { id: 'c', egg: egg({ palette: 'lagoa', seed: 3, pattern: 'stripes', shape: 'redondo' }) },
]
const meadow = (state: 'pre' | 'descend' | 'done', selected?: string) => () => (
  <div style={{ position: 'relative', width: '100%', aspectRatio: 1.6 }}>
    <EggMeadow
      {...{ eggs: EGGS, u: 1100, state, selected, interactive: true }}
      onPick={() => {}}
      onHover={() => {}}
    />
  </div>
)

export default {
  'meadow from the sky': meadow('pre'),
  'meadow with an egg picked': meadow('done', 'b'),
  meadow: meadow('done'),
} satisfies Sheet
