/*
 * Runs the sowing machine: sowers stand on corners of the field, the silo holds seed and the store
 * holds charge. The first five actions fill or empty these three, mostly in exchange with the bag.
 * `auto/press` then uses them together, sowing the tiles around the sowers for one charge.
 */
import { chargeSchema, pinSchema, siloPutSchema, siloTakeSchema } from '#shared/protocol/requests/farm.ts'
import { cropOfSeed, CROPS } from '#shared/world/farm/goods/crops.ts'
import { countIn, FULL_STACK } from '#shared/world/farm/goods/items.ts'
import { AUTOMATION_ITEMS } from '#shared/world/farm/goods/supplies.ts'
import { arableTiles } from '#shared/world/farm/land/footprints.ts'
import { cornerTiles, gridCornerPoint } from '#shared/world/farm/land/grid.ts'
import { found } from '../../core/failure.ts'
import { storeAll, take } from './bag.ts'
import { canPlant, plantOn } from './field.ts'
import { MOST_CHARGE } from './numbers.ts'
import { hasBuilt, type StoredFarm } from './record.ts'
import { type Actions, reach, refuse, takes } from './turn.ts'

/** Takes the seed from the first packet whose crop may stand there. */
function sowFromSilo(farm: StoredFarm, tile: number): boolean {
  const { silo } = farm.auto
  // Packets are tried in the order of their slots, tile by tile, so one press may sow several
  // crops.
  const i = silo.findIndex((packet) => packet && canPlant(farm, tile, cropOfSeed(packet.id)!))
  if (i < 0) return false
  const { id, n } = silo[i]!
  // An emptied packet leaves its slot behind as `null`, so the others keep the index by which
  // `silo/take` finds them.
  silo[i] = n > 1 ? { id, n: n - 1 } : null
  plantOn(farm, tile, cropOfSeed(id)!)
  return true
}

export const automationActions: Actions = {
  'pin/place': takes(pinSchema, (turn, { v }) => {
    reach(turn, gridCornerPoint(v))
    const { bag, builds, auto } = turn.farm
    // One arable tile at the corner is enough, so a sower may stand at the very edge of the field.
    if (auto.pins.some((pin) => pin.v === v) || !cornerTiles(v).some((tile) => arableTiles(builds).has(tile)))
      throw refuse('Ponha o semeador num canto da horta que ainda não tem um.')
    // Throws if the bag has no sower, and so has to come before the pin is set.
    take(bag, 'semeador')
    auto.pins.push({ v })
  }),

  'pin/pickup': takes(pinSchema, ({ farm: { bag, auto } }, { v }) => {
    if (!auto.pins.some((pin) => pin.v === v)) throw refuse('Não há semeador nesse canto')
    // With a full bag this throws, and the sower stays where it is.
    storeAll(bag, 'semeador', 1)
    auto.pins = auto.pins.filter((pin) => pin.v !== v)
  }),

  'silo/put': takes(siloPutSchema, ({ farm }, { seed }) => {
    if (!hasBuilt(farm, 'botao')) throw refuse('O silo vem com o Botão do semeador: fale com o Marceneiro')
    if (CROPS[cropOfSeed(seed)!].tree) throw refuse('Árvore não vai no silo: muda se planta no pomar.')
    const { bag, auto } = farm
    const held = countIn(bag, seed)
    let left = held
    const fill = (i: number, n: number) => {
      // Never more than is left or than the packet still holds, so `left` doesn't fall below 0.
      const more = Math.min(left, FULL_STACK - n)
      if (more > 0) auto.silo[i] = { id: seed, n: n + more }
      left -= more
    }
    // Started packets are filled up before an empty slot is opened, which keeps slots free for
    // other seeds.
    for (const [i, packet] of auto.silo.entries()) if (packet?.id === seed) fill(i, packet.n)
    for (const [i, packet] of auto.silo.entries()) if (!packet) fill(i, 0)
    if (left === held) throw refuse(held ? 'O silo está cheio' : 'Essa semente não está na bolsa')
    // Only what fitted leaves the bag: with 30 seeds and room for 20, `left` ends at 10 and 20 are
    // taken.
    take(bag, seed, held - left)
  }),

  'silo/take': takes(siloTakeSchema, ({ farm: { bag, auto } }, { i }) => {
    const { id, n } = found(auto.silo[i], 'Esse pacote já está vazio')
    storeAll(bag, id, n)
    auto.silo[i] = null
  }),

  'auto/charge': takes(chargeSchema, ({ farm }, { item }) => {
    if (!hasBuilt(farm, 'bateria')) throw refuse('Falta o Armazém de bateria: fale com o Marceneiro da Vila')
    const charge = farm.auto.charge + AUTOMATION_ITEMS[item].uses!
    // An item goes in whole or not at all; no part of its uses is lost at the brim.
    if (charge > MOST_CHARGE) throw refuse(`Não cabe: o armazém guarda ${MOST_CHARGE} usos`)
    take(farm.bag, item)
    farm.auto.charge = charge
  }),

  'auto/press': ({ farm }) => {
    const { auto } = farm
    if (!hasBuilt(farm, 'botao')) throw refuse('Falta o Botão do semeador: fale com o Marceneiro da Vila')
    if (!hasBuilt(farm, 'bateria') || !auto.charge) throw refuse('Sem energia: ponha bateria no armazém')
    if (!auto.pins.length) throw refuse('Ponha semeadores nos cantos da horta')
    if (!auto.silo.some(Boolean)) throw refuse('Ponha semente no silo para apertar')
    // One charge for the whole press, however many tiles get sown.
    auto.charge--
    // Neighbouring sowers share tiles; the set makes sure that each is tried once.
    const around = new Set(auto.pins.flatMap(({ v }) => cornerTiles(v)))
    // The filter does the sowing itself and keeps the tiles where it worked, so it must run
    // exactly once and before `siloEmpty` is read.
    const tiles = [...around].filter((tile) => sowFromSilo(farm, tile))
    return { tiles, siloEmpty: !auto.silo.some(Boolean) }
  },
}
