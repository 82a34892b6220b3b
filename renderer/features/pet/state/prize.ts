import { showToast } from '#core/ui/store.ts'
import { findAccessory } from '#shared/pet/accessories.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import type { PetPrize } from '#shared/pet/records.ts'
import { loadPet } from './store.ts'

function headline({ source, unique }: PetPrize): string {
  if (source === 'fazenda') return unique ? 'PRIMEIRO DO MUNDO!' : 'Coleção da Fazenda!'
  if (source === 'caverna') return 'Caixa Dourada do chefe!'
  return source === 'aposta' ? 'Boa aposta!' : 'Seu mascote achou algo!'
}

export function onPetPrize(prize: PetPrize): void {
  const { accessory, item, rarity, unique } = prize
  const name = (accessory ? findAccessory(accessory) : findFurniture(item ?? ''))?.name ?? 'um item'
  showToast(
    `${headline(prize)} Você ganhou ${name} (${rarity}${unique ? ', único no mundo' : ''}).`,
    'success',
  )
  void loadPet()
}
