import { plural } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { PanelTitle } from '#core/ui/play/stage.tsx'
import { findAccessory } from '#shared/pet/accessories.ts'
import { RoomEditor } from '../room/editor/room-editor.tsx'
import { useCalmMode } from '../state/store.ts'
import type { PetTabProps } from '../state/tabs.ts'
import { TradeList } from '../trades/trade-list.tsx'
import { Resting } from '../widgets/resting.tsx'
import { SectionHead } from '../widgets/section-head.tsx'
import { Tile, TileGrid } from '../widgets/tile.tsx'
import { useSection } from '../widgets/use-section.ts'
import { CollectionCatalog } from './collection-catalog.tsx'
import { Profile } from './profile.tsx'
import { Wardrobe } from './wardrobe.tsx'
import './style.css'

const SECTIONS = [
  {
    id: 'appearance',
    name: 'Perfil',
    title: 'Aparência',
    hint: 'Nome do mascote e preferências de fala e animação.',
    icon: 'palette',
    tone: '#f472b6',
    Page: Profile,
  },
  {
    id: 'catalog',
    name: 'Catálogo',
    title: 'Catálogo',
    hint: 'Tudo que você tem: raridade, se é único e quanto vale.',
    icon: 'book',
    tone: '#60a5fa',
    Page: CollectionCatalog,
  },
  {
    id: 'furniture',
    name: 'Móveis',
    title: 'Móveis',
    hint: 'Posicione a mobília e faça trocas com amigos.',
    icon: 'sofa',
    tone: '#fbbf24',
    Page: Furniture,
  },
  {
    id: 'accessories',
    name: 'Acessórios',
    title: 'Acessórios',
    hint: 'Chapéus, óculos, calçados e auras especiais.',
    icon: 'sparkle',
    tone: '#c084fc',
    Page: Wardrobe,
  },
] as const

export function PetStylePanel({ pet, openTab, section: first }: PetTabProps) {
  const { open, part, leave, tileOf } = useSection<(typeof SECTIONS)[number]['id']>(first)
  const calm = useCalmMode()
  const section = SECTIONS.find(({ id }) => id === open)
  if (section)
    return (
      <Resting when={calm}>
        <SectionHead title={section.title} back="Personalizar" onBack={leave} />
        <section.Page {...{ pet, openTab }} section={part} />
      </Resting>
    )

  const accessories = pet.inventory.filter(findAccessory).length
  const feet = {
    appearance: pet.name,
    catalog: plural(pet.furniture.length + accessories, 'peça', 'peças'),
    furniture: `${pet.home.placed.length} no cômodo`,
    accessories: `${accessories} na coleção`,
  }
  return (
    <TileGrid className="style-lobby">
      {SECTIONS.map(({ id, name, hint, icon, tone }) => (
        <Tile key={id} art={<Icon name={icon} size={38} />} {...{ name, hint, tone }} {...tileOf(id)}>
          <Tag tone={tone}>{feet[id]}</Tag>
        </Tile>
      ))}
    </TileGrid>
  )
}

const bringIntoView = (element: HTMLElement | null) => element?.scrollIntoView()

function Furniture({ pet, openTab, section }: PetTabProps) {
  return (
    <>
      <div className="style-heading">
        <PanelTitle>Cômodo</PanelTitle>
        <button type="button" className="btn secondary sm" onClick={() => openTab('shop')}>
          <Icon name="box" size={16} />
          Loja
        </button>
      </div>
      <RoomEditor pet={pet} />
      <section ref={section === 'trades' ? bringIntoView : null} aria-label="Trocas">
        <PanelTitle>Trocas</PanelTitle>
        <TradeList />
      </section>
    </>
  )
}
