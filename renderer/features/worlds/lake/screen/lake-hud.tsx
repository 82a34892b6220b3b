import { Icon } from '#core/ui/controls/icon.tsx'
import { Amount } from '#core/ui/play/facts.tsx'
import { HudButton, HudChip } from '#core/ui/play/hud.tsx'
import { usePet } from '#features/pet/index.ts'
import type { ValleySign } from './use-valley-news.ts'

/** Where the pet has come. */
export const ValleyBanner = ({ title, about, biome }: ValleySign) => (
  <div key={title} className="lake-banner" data-biome={biome} role="status">
    <b>{title}</b>
    <p>{about}</p>
  </div>
)

export const RainChip = () => (
  <HudChip>
    <Icon name="drop" size={16} />
    Chovendo
  </HudChip>
)

export function LakePurse({ onGuide }: { onGuide: () => void }) {
  const coins = usePet(({ pet }) => pet?.coins ?? 0)
  return (
    <>
      <HudChip title="Suas moedas atuais">
        <Amount value={coins} />
      </HudChip>
      <HudButton
        aria-label="Abrir o guia dos peixes"
        title="Guia dos peixes (o original fica no píer do Lago Sereno)"
        onClick={onGuide}
      >
        <Icon name="book" size={18} />
      </HudButton>
    </>
  )
}
