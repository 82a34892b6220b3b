/*
 * Shows the species that bring a bonus today, each with its raised price per kilo. It takes just
 * the specials from the fishing state; without them the greeting stands above an empty list.
 */
import { formatAmount, formatPercent } from '#core/text/amounts.ts'
import { Narrator } from '#core/ui/play/voices.tsx'
import { round2 } from '#shared/numbers.ts'
import { findFish } from '#shared/world/fish.ts'
import type { FishingState } from '#shared/world/lake/fishing.ts'
import { FishArt, FishRarityTag, rarityLook } from '../../art/index.ts'

/** What the town asks for today. */
export const WantedFish = ({ specials = [] }: Pick<FishingState, 'specials'>) => (
  <>
    <Narrator speaker="Dona Cida">
      “Hoje o pessoal da cidade está pedindo estes. Pago um pouquinho a mais!”
    </Narrator>
    <ul className="wanted-fish">
      {specials.map(({ speciesId, bonus }) => {
        // Specials carry only an id and a bonus, so name, rarity and base price are looked up. At
        // 10 per kilo a bonus of 0.2 shows 12. The bank's multiplier has no part in this figure.
        const species = findFish(speciesId)
        if (!species) return null
        const { className, style } = rarityLook(species.rarity)
        return (
          <li key={speciesId} className={`item-card ${className}`} style={style}>
            <div className="item-art">
              <FishArt species={species} size={84} still />
              <FishRarityTag rarity={species.rarity} />
            </div>
            <b>{species.name}</b>
            <p>
              {formatAmount(round2(species.pricePerKg * (1 + bonus)))}/kg{' '}
              <strong>+{formatPercent(bonus)}</strong>
            </p>
          </li>
        )
      })}
    </ul>
  </>
)
