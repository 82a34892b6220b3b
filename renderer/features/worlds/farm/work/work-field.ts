import type { FarmRefusal, PlotAnswer } from '#shared/world/farm/answers.ts'
import { CROP_QUALITIES, type SeedId } from '#shared/world/farm/goods/crops.ts'
import { farmItemName, type FarmItemId } from '#shared/world/farm/goods/items.ts'
import { FIELD_SUPPLIES, type FertiliserId, type SprinklerId } from '#shared/world/farm/goods/supplies.ts'
import { gridCornerPoint, tileCenter } from '#shared/world/farm/land/grid.ts'
import { addFloat, floatsFrom, hintRefusal, showHint } from '../../screen/view/feedback.ts'
import type { Pace } from '../../screen/hand/hand-pace.ts'
import { swingTool } from '../../screen/hand/held-item.tsx'
import { farmerLevel, tellNewLevel } from '../../screen/hand/tell-level.ts'
import {
  playBlockedSound,
  playCollectSound,
  playEatSound,
  playSwooshSound,
  playThudSound,
} from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import type { AimKind, FarmAim } from './aim.ts'
import { areSeedsInPack, HOW_TO_PLANT } from './seeds-at-hand.ts'

function alreadyTilled(): string {
  const { s } = useFarm.getState()
  return `Essa terra já está arada.${s && areSeedsInPack(s) ? ` ${HOW_TO_PLANT}` : ''}`
}

/** Why it can't be done there. */
const REFUSALS: Partial<Record<AimKind, (aim: FarmAim) => string>> = {
  hoe: ({ covered }) =>
    covered ? 'Tire o mato, o galho ou a pedra de cima antes de arar.' : alreadyTilled(),
  water: () =>
    (useFarm.getState().s?.water ?? 0) > 0
      ? 'Regue a terra arada.'
      : 'O regador está vazio: encha na beira do lago.',
  plant: () => 'Plante na terra arada e sem planta.',
  fert: () => 'Adube uma planta que ainda está crescendo e não foi adubada.',
  place: () => 'Ponha o aspersor na terra limpa, sem arar e sem planta.',
  untill: () => 'Tem planta aqui: colha antes de desfazer o arado.',
  pin: () => 'Ponha o semeador num canto da horta que ainda não tem um.',
}

const SOUNDS: Partial<Record<AimKind, () => void>> = {
  hoe: playThudSound,
  untill: playThudSound,
  water: playSwooshSound,
  plant: playEatSound,
  fert: playEatSound,
  place: playEatSound,
  pickup: playEatSound,
}

function send({ kind, tile, area }: FarmAim, item?: FarmItemId): Promise<PlotAnswer | FarmRefusal> {
  const isArea = area || undefined
  switch (kind) {
    case 'plant':
      return farm.plant(tile, item as SeedId, isArea)
    case 'fert':
      return farm.fert(tile, item as FertiliserId)
    case 'place':
      return farm.place(tile, item as SprinklerId)
    case 'pickup':
      return farm.pickup(tile)
    case 'harvest':
      return farm.plot('harvest', tile, isArea)
    default:
      return farm.plot(kind as 'hoe' | 'water' | 'untill', tile)
  }
}

async function placePin(corner: number, pace: Pace): Promise<void> {
  if (!(await pace.during(() => farm.pinAct('place', corner)))) return
  playEatSound()
  addFloat('Semeador no lugar: clique nele para pôr semente', gridCornerPoint(corner), 'xp', 1.2)
}

/** How many of a harvest were of gold and of silver. */
function qualitiesText([, silver = 0, gold = 0]: readonly number[]): string {
  return [gold && `${gold} ouro`, silver && `${silver} prata`].filter(Boolean).join(', ')
}

function tellGains({ kind, tile }: FarmAim, answer: PlotAnswer, level: number, item?: FarmItemId): void {
  const { got = {}, q = 0, qs, tiles = [], xp } = answer
  const rise = floatsFrom(tileCenter(tile), 1)
  const quality = q && !qs ? ` (${CROP_QUALITIES[q]})` : ''
  for (const [id, count] of Object.entries(got))
    rise(`+${count} ${farmItemName(id)}${quality}`, q === 2 ? 'lv' : 'mat')
  const qualities = qs && qualitiesText(qs)
  if (qualities) rise(qualities, qs[2] ? 'lv' : 'mat')
  if (kind === 'plant' && tiles.length > 1) rise(`${tiles.length} plantadas`, 'xp')
  if (kind === 'untill') rise('Arado desfeito', 'mat', 0.2)
  if (kind === 'fert') rise(`${FIELD_SUPPLIES[item as FertiliserId].name} na planta`, 'xp')
  if (kind === 'place') rise('Aspersor no lugar: rega sozinho em volta', 'xp', 0.2)
  if (kind === 'pickup') rise('Aspersor de volta na bolsa', 'mat', 0.2)
  if (kind === 'harvest') playCollectSound()
  if (xp) rise(`+${xp} XP`, 'xp')
  tellNewLevel(rise, level, answer.state, 0.6)
}

/** Does what the hand aims at; a guest works without an item. */
export async function workField(aim: FarmAim, pace: Pace, item?: FarmItemId): Promise<void> {
  const { kind, tile, ok, far, area } = aim
  if (far || !ok) {
    playBlockedSound()
    const why = far ? 'Chegue mais perto desse pedaço do campo.' : REFUSALS[kind]?.(aim)
    return why ? showHint(why) : undefined
  }
  if (kind === 'pinOpen') return farm.openPin(tile)
  if (kind === 'pin') return placePin(tile, pace)
  if (['hoe', 'water', 'untill'].includes(kind) || (kind === 'harvest' && area)) swingTool()
  SOUNDS[kind]?.()
  const level = farmerLevel()
  const answer = await pace.during(() => send(aim, item))
  if (farm.isRefused(answer)) hintRefusal(answer.err)
  else tellGains(aim, answer, level, item)
}
