import { useState } from 'react'
import { OwnerPetContext } from '#art/room/owner-pet.ts'
import { Tabs } from '#core/ui/controls/controls.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { ShopGrid } from '#core/ui/play/items.tsx'
import { useCalmMode } from '#features/pet/index.ts'
import { CoinChip, Resting } from '#features/pet/widgets/index.ts'
import { LUXURY_ITEMS, type LuxuryKind } from '#shared/pet/luxury.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { pickOne } from '#shared/random.ts'
import { LuxuryCard } from './luxury-card.tsx'
import '../prices.css'
import './luxury.css'

const LUXURY_DEPARTMENTS = [
  { id: 'casa', label: 'Para o cômodo', kinds: ['furniture'] },
  { id: 'corpo', label: 'Para o mascote', kinds: ['accessory', 'trail'] },
  { id: 'nome', label: 'Para você', kinds: ['call', 'frame'] },
] as const satisfies { id: string; label: string; kinds: LuxuryKind[] }[]
type DepartmentId = (typeof LUXURY_DEPARTMENTS)[number]['id']

const JEWELER_QUOTES = [
  'Querido, se você precisou olhar o preço, talvez não seja para você.',
  'Tudo aqui é inútil. É exatamente por isso que custa caro.',
  'Sir Ambrósio me deve dinheiro. Todo mundo deve.',
  'Uma coroa não muda quem você é. Muda quem olha.',
]

interface LuxuryShopProps {
  pet: ActivePet
  crisis: boolean
  onClose: () => void
}

export function LuxuryShop({ pet, crisis, onClose }: LuxuryShopProps) {
  const [department, setDepartment] = useState<DepartmentId>('casa')
  const [greeting] = useState(() => pickOne(Math.random, JEWELER_QUOTES))
  const calm = useCalmMode()
  const kinds: readonly LuxuryKind[] = LUXURY_DEPARTMENTS.find(({ id }) => id === department)!.kinds
  const { appearance, stage, accessories } = pet
  return (
    <GameDialog
      mood="casino"
      size="lg"
      className="luxury-shop"
      calm={calm}
      label="Loja de Luxo"
      title="Maison Solange"
      headEnd={<CoinChip />}
      onClose={onClose}
    >
      <p className="luxury-greeting">{greeting}</p>
      <Tabs label="Departamentos" value={department} onChange={setDepartment} tabs={LUXURY_DEPARTMENTS} />
      {crisis && <p className="luxury-crisis">Banco em crise: todos os preços estão 20% mais altos.</p>}
      <OwnerPetContext value={{ appearance, stage, accessories }}>
        <Resting when={calm}>
          <ShopGrid>
            {LUXURY_ITEMS.filter(({ kind }) => kinds.includes(kind)).map((def) => (
              <LuxuryCard key={def.id} {...{ def, pet, crisis }} />
            ))}
          </ShopGrid>
        </Resting>
      </OwnerPetContext>
      <p className="luxury-small-print">
        Nada aqui dá vantagem no jogo. Nada aqui se vende ou se troca depois. As moedas ficam com o banco.
      </p>
    </GameDialog>
  )
}
