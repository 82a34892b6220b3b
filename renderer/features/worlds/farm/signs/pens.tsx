import { ANIMAL_CURES, ANIMAL_SUPPLIES, describeAnimal } from '#shared/world/farm/goods/animals.ts'
import { bagCount } from '#shared/world/farm/goods/items.ts'
import { BARN_STALLS } from '#shared/world/farm/land/interiors.ts'
import type { BarnAnimal } from '#shared/world/farm/state.ts'
import { ProductIcon } from '../../icons/barn.tsx'
import { addFloat, saySign } from '../../screen/view/feedback.ts'
import { WorldSign } from '../../screen/view/world-sign.tsx'
import { playCollectSound, playFanfareSound, playNoticeSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { useFarmScene } from '../screen/scene.ts'
import { isThere } from '../screen/walks.ts'
import { animalStatus } from './animal-status.ts'

async function tend(animal: BarnAnimal, sign: string, stall: (typeof BARN_STALLS)[number]): Promise<void> {
  const { id, sp, name, ready, health, petted, hungry } = animal
  if (ready) {
    if (!(await farm.barnOn('collect', id))) return
    playCollectSound()
    return addFloat(`+${ready} ${describeAnimal(sp).makes}`, stall, 'mat', 1.6)
  }
  if (health !== 'ok') {
    const cure = ANIMAL_CURES[health]
    if (!bagCount(useFarm.getState().s!, cure)) {
      const needed = ANIMAL_SUPPLIES[cure].name.toLowerCase()
      return saySign(sign, `${name} precisa de ${needed}: a Dra. Lia vende, na Farmácia da Vila.`)
    }
    if (!(await farm.barnOn('cure', id))) return
    playFanfareSound()
    return addFloat(`${name} melhorou!`, stall, 'lv', 1.6)
  }
  if (petted) {
    return saySign(
      sign,
      hungry
        ? `${name} está com fome: ponha ração no comedouro.`
        : `${name} está bem. Volte amanhã para o carinho.`,
    )
  }
  if (!(await farm.barnOn('pet', id))) return
  playNoticeSound()
  addFloat('Carinho!', stall, 'xp', 1.6)
}

const inBarn = () => useFarmScene.getState().place === 'barn'

/** Over each animal's stall: what it needs, and the click that gives it. */
export function PenSigns() {
  const animals = useFarm(({ s }) => s?.barn.animals)
  const isInBarn = useFarmScene(({ place }) => place === 'barn')
  if (!isInBarn) return null

  function click(animal: BarnAnimal, sign: string, pen: number): Promise<void> | void {
    const stall = BARN_STALLS[pen]
    const toAisle = stall.h / 2 + 12
    if (isThere(stall, 60, stall.back ? toAisle : -toAisle)) return tend(animal, sign, stall)
  }
  return animals?.map((animal, pen) => {
    const { id, sp, name, ready } = animal
    const { text, tone } = animalStatus(animal)
    const { name: species, product } = describeAnimal(sp)
    const sign = `pen${pen}`
    return (
      <WorldSign
        key={id}
        id={sign}
        at={BARN_STALLS[pen]}
        lift={2.4}
        when={inBarn}
        className="pen-sign"
        data-tone={tone}
        title={`${name}: ${species}`}
        onClick={() => click(animal, sign, pen)}
      >
        <b>{name}</b>
        <span>
          {ready > 0 && product && <ProductIcon p={product} size={16} />}
          {text}
        </span>
      </WorldSign>
    )
  })
}
