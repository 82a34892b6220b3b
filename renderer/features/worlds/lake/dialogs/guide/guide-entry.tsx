import { memo, type ReactNode } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import type { FishDef } from '#shared/world/fish.ts'
import { BIOME_INFO } from '#shared/world/lake/biomes.ts'
import { DEPTH_NAMES, DEPTH_ZONES } from '#shared/world/lake/fish-kinds.ts'
import { FISHING_SPOT_BY_ID } from '#shared/world/lake/spots.ts'
import { BAITS, RODS } from '#shared/world/lake/tackle.ts'
import { BaitIcon, FishArt, FishRarityTag, rarityLook, RodIcon } from '../../art/index.ts'

const weight = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 1 })

function placeText({ spots, medium, biomes }: FishDef): string {
  if (spots) return `Só em: ${spots.map((id) => FISHING_SPOT_BY_ID[id].name).join(', ')}`
  if (medium === 'lava') return 'Na lava da Caldeira'
  if (biomes) return `Só em: ${biomes.map((id) => BIOME_INFO[id].name).join(', ')}`
  return 'Qualquer água do vale'
}

function rodText({ minRod }: FishDef): string {
  if (minRod === 'iniciante') return 'Qualquer vara'
  return minRod === 'almas' ? RODS.almas.name : `${RODS[minRod].name} ou melhor`
}

const Baits = ({ baits }: FishDef) =>
  baits === 'qualquer'
    ? 'Qualquer isca'
    : baits.map((id) => (
        <span key={id} role="img" title={BAITS[id].name} aria-label={BAITS[id].name}>
          <BaitIcon bait={id} size={22} />
        </span>
      ))

const Hours = ({ time }: FishDef) => (
  <>
    {time !== 'noite' && (
      <span>
        <Icon name="sun" size={15} /> Dia
      </span>
    )}
    {time !== 'dia' && (
      <span>
        <Icon name="moon" size={15} /> Noite
      </span>
    )}
  </>
)

const Depths = ({ zones }: FishDef) =>
  DEPTH_ZONES.map((zone) => (
    <span key={zone} className="depth-zone" data-zone={zone} data-off={!zones.includes(zone) || undefined}>
      {DEPTH_NAMES[zone]}
    </span>
  ))

const ROWS: readonly [name: string, value: (fish: FishDef) => ReactNode][] = [
  [
    'Lugar',
    (fish) => (
      <>
        {placeText(fish)}
        {fish.weather === 'chuva' && <Tag icon="drop">Só na chuva</Tag>}
      </>
    ),
  ],
  ['Isca', Baits],
  ['Hora', Hours],
  ['Onde', Depths],
  [
    'Vara',
    (fish) => (
      <>
        <RodIcon rod={fish.minRod} size={20} />
        {rodText(fish)}
      </>
    ),
  ],
  ['Peso', ({ kg: [least, most] }) => `${weight.format(least)} a ${weight.format(most)} kg`],
]

interface FishGuideEntryProps {
  f: FishDef
  /** The user has caught one. */
  known: boolean
}

export const FishGuideEntry = memo(function FishGuideEntry({ f, known }: FishGuideEntryProps) {
  const { className, style } = rarityLook(f.rarity)
  return (
    <li className={`item-card fish-entry ${className}`} style={style} data-unknown={!known || undefined}>
      <div className="item-art">
        {known ? (
          <FishArt species={f} size={92} still />
        ) : (
          <b className="fish-entry-secret" title="Pesque este peixe para ver a foto">
            ?
          </b>
        )}
        <FishRarityTag rarity={f.rarity} />
      </div>
      <b>
        {f.name} {f.spots && <Tag icon="pin">Especial</Tag>}
      </b>
      {known && <p>{f.blurb}</p>}
      <dl>
        {ROWS.map(([name, value]) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd>{value(f)}</dd>
          </div>
        ))}
      </dl>
    </li>
  )
})
