import { useEffect, useState } from 'react'
import { Tabs } from '#core/ui/controls/controls.tsx'
import { PlayerDot } from '#core/ui/play/facts.tsx'
import { FISH } from '#shared/world/fish.ts'
import { FISH_RARITIES, FISH_RARITY_IDS, type FishRarity } from '#shared/world/lake/fish-kinds.ts'
import { FarmSheet } from '../../../screen/panels/farm-sheet.tsx'
import { load, useFishing } from '../../fishing/store.ts'
import type { LakeDialogProps } from '../index.ts'
import { FishGuideEntry } from './guide-entry.tsx'
import './guide.css'

type Page = 'todos' | FishRarity

const PAGES = [
  { id: 'todos' as Page, label: 'Todos' },
  ...FISH_RARITY_IDS.map((id) => ({
    id,
    label: (
      <>
        <PlayerDot tone={FISH_RARITIES[id].color} />
        {FISH_RARITIES[id].name}
      </>
    ),
  })),
]

const NONE: string[] = []

/** Every fish there is; of those not caught yet it hides picture and tale. */
export function FishGuide({ onClose }: LakeDialogProps) {
  const discovered = useFishing(({ state }) => state?.discovered) ?? NONE
  const [page, setPage] = useState<Page>('todos')
  useEffect(() => {
    if (!useFishing.getState().state) void load()
  }, [])
  const known = new Set(discovered)
  return (
    <FarmSheet
      mood="lake"
      className="fish-guide"
      title="Guia dos peixes"
      sub={`Secou, e ainda dá para ler quase tudo. Descobertos: ${known.size} de ${FISH.length}`}
      onClose={onClose}
      size="full"
    >
      <Tabs label="Raridade" tabs={PAGES} value={page} onChange={setPage} />
      {FISH_RARITY_IDS.filter((rarity) => page === 'todos' || page === rarity).map((rarity) => (
        <section key={rarity}>
          <h3>
            <PlayerDot tone={FISH_RARITIES[rarity].color} />
            {FISH_RARITIES[rarity].name}
          </h3>
          <ul className="fish-guide-grid">
            {FISH.filter((fish) => fish.rarity === rarity).map((f) => (
              <FishGuideEntry key={f.id} f={f} known={known.has(f.id)} />
            ))}
          </ul>
        </section>
      ))}
    </FarmSheet>
  )
}
