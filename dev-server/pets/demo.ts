/*
 * Gives the demo accounts grown pets with furnished houses, from a table keyed by user name.
 * `raise` lays an ordinary egg for the account and then overwrites what would otherwise come from
 * chance or from hatching and naming. Furniture and accessories go through the same `givePiece`
 * and `setUp` as a real pet's, so the pet must exist before its storeys are filled.
 */
import type { AccessoryId } from '#shared/pet/accessories.ts'
import { findFurniture, type FurnitureId } from '#shared/pet/furniture/catalog.ts'
import type { MailboxDesignId } from '#shared/pet/mailbox.ts'
import { type PaletteId, paletteById } from '#shared/pet/palettes.ts'
import type { PetNeedValues } from '#shared/pet/records.ts'
import type { RoomKindId } from '#shared/pet/room.ts'
import type { SpeciesId } from '#shared/pet/species.ts'
import type { App } from '../core/app.ts'
import { demoUser } from '../seed/demo.ts'
import { appearanceIn, layEgg, newStorey } from './life.ts'
import { xpForLevel } from './numbers.ts'
import { grantXp } from './pet.ts'
import { givePiece, setUp } from './pieces.ts'
import type { StoredPet } from './records.ts'

/**
 * One piece and its spot. What is left out reaches `setUp` as a missing argument: `['luzinhas',
 * 120]` gives just x, and `['piso-parquet']` names no spot at all.
 */
type Furnishing = [item: FurnitureId, x?: number, y?: number, scale?: number]

/**
 * `storeys` holds the pieces that stand in the house, one list for each floor, while `spare` is
 * owned but not set up. Likewise `worn` is what the pet has on and `wardrobe` what it merely owns.
 * `needs` replaces single values of a new pet's needs.
 */
interface DemoPet {
  is: [name: string, species: SpeciesId, palette: PaletteId]
  xp: number
  house: [room: RoomKindId, mailbox: MailboxDesignId]
  storeys: Furnishing[][]
  worn: AccessoryId[]
  spare?: FurnitureId[]
  wardrobe?: AccessoryId[]
  needs?: Partial<PetNeedValues>
}

/** By user name. Everybody else begins with an egg. */
const DEMO_PETS: Record<string, DemoPet> = {
  ana: {
    is: ['Pipoca', 'gato', 'brasa'],
    xp: xpForLevel(18) - 10,
    needs: { hunger: 76, energy: 55 },
    house: ['aconchego', 'menta'],
    storeys: [
      [
        ['tapete-redondo', 122, 134],
        ['sofa', 84, 118, 0.8],
        ['monstera', 212, 126, 0.85],
        ['janela-cortina', 168, 42],
        ['quadro-gato', 80, 40, 0.75],
        ['luzinhas', 120],
      ],
    ],
    spare: [
      'pufe',
      'cacto',
      'mesinha',
      'relogio',
      'fliperama',
      'tapete-persa',
      'piso-xadrez',
      'papel-floral',
    ],
    worn: ['laco'],
    wardrobe: [
      'flor',
      'gorro',
      'chef',
      'pirata',
      'oculos',
      'bigode',
      'sino',
      'medalha',
      'fone',
      'capa',
      'bolhas',
    ],
  },
  bruno: {
    is: ['Nevasca', 'raposa', 'abismo'],
    xp: xpForLevel(8) + 60,
    house: ['cabana', 'campo'],
    storeys: [
      [
        ['tapete-listrado', 120, 134],
        ['lareira', 170, 70],
        ['cabeca-alce', 80, 38, 0.8],
      ],
    ],
    spare: ['cadeira-balanco', 'globo', 'caixote'],
    worn: ['cachecol'],
    wardrobe: ['cowboy', 'aviador'],
  },
  caio: {
    is: ['Pingo', 'slime', 'lagoa'],
    xp: xpForLevel(3) + 20,
    house: ['neon', 'classica'],
    storeys: [
      [
        ['capacho-velho', 120, 134],
        ['pufe', 196, 132, 0.8],
        ['quadro-torto', 80, 42],
      ],
    ],
    worn: [],
    wardrobe: ['bandana'],
  },
  duda: {
    is: ['Jujuba', 'coelho', 'galaxia'],
    xp: xpForLevel(21),
    house: ['castelo', 'algodao'],
    storeys: [
      [
        ['tapete-persa', 120, 134],
        ['trono-luxo', 120, 130],
        ['estatua-grega', 208, 128],
        ['espelho-barroco', 56, 42],
        ['piso-parquet'],
      ],
      [['tapete-nuvem', 120, 134], ['rede', 180, 126], ['janela-redonda', 84, 42], ['papel-ondas']],
    ],
    spare: ['vaso-planta', 'terrario', 'mesa-redonda', 'sofa-chester'],
    worn: ['flor'],
    wardrobe: ['tiara', 'colar-perolas', 'petalas'],
  },
  teodoro: {
    is: ['Fagulha', 'dragao', 'broto'],
    xp: xpForLevel(12),
    house: ['estufa', 'floresta'],
    storeys: [[['escrivaninha', 186, 124], ['cacto', 70, 118, 0.7], ['lanterna-papel', 120], ['piso-grama']]],
    spare: ['mapa-mundi', 'relogio-cuco', 'tapete-yoga'],
    worn: [],
    wardrobe: ['viking', 'lenco'],
  },
  rafa_r: {
    is: ['Bolha', 'axolote', 'chiclete'],
    xp: xpForLevel(10),
    house: ['neon', 'noite'],
    storeys: [
      [
        ['fliperama', 208, 126],
        ['poltrona-gamer', 76, 120, 0.8],
        ['letreiro-neon', 140, 38],
      ],
    ],
    spare: ['lava-lamp', 'poster-gamer', 'ventilador'],
    worn: ['bone'],
    wardrobe: ['headset', 'oculos-3d'],
  },
  bianog: {
    is: ['Minerva', 'coruja', 'creme'],
    xp: xpForLevel(19),
    house: ['aconchego', 'dourada'],
    storeys: [[['biblioteca'], ['cadeira-balanco', 190, 128], ['pendente', 120]]],
    worn: ['monoculo'],
  },
  seulucio: {
    is: ['Tufão', 'gato', 'noite'],
    xp: xpForLevel(19),
    house: ['castelo', 'dourada'],
    storeys: [
      [
        ['tapete-persa', 120, 134],
        ['lareira', 170, 70],
        ['sofa-chester', 76, 118, 0.8],
        ['quadro-gato', 80, 40, 0.75],
      ],
    ],
    worn: ['gravata'],
  },
  'marina.s': {
    is: ['Suspiro', 'fantasma', 'noite'],
    xp: xpForLevel(7),
    house: ['estufa', 'ameixa'],
    storeys: [
      [
        ['planta-murcha', 204, 130],
        ['vaso-planta', 74, 120],
        ['prateleira', 150, 42],
      ],
    ],
    worn: ['gravata'],
  },
}

/**
 * Gives the item in its first variant and returns the stored piece, which `setUp` needs. The item
 * must be in the catalogue and have a variant, and the new piece must be the last in
 * `pet.furniture`.
 */
function giveFurniture(app: App, pet: StoredPet, item: FurnitureId) {
  givePiece(app, pet, { kind: 'item', item, variant: findFurniture(item)!.variants[0].id })
  return pet.furniture.at(-1)!
}

function raise(app: App, userId: string, demo: DemoPet): void {
  const pet = layEgg(app, userId)
  const [name, species, palette] = demo.is
  const [room, mailbox] = demo.house
  // The palette goes into the egg first, because `appearanceIn` takes the body colours from it.
  // The egg keeps its random seed and shape.
  pet.egg = { ...pet.egg, palette, pattern: paletteById(palette).pattern }
  // Species, eyes, mark and pattern are fixed after the draw, so nothing of the look still depends
  // on the seed and a demo pet looks the same at each start.
  pet.appearance = { ...appearanceIn(pet.egg), species, eyes: 'redondo', mark: 'nenhuma', pattern: 'barriga' }
  // Going straight to `active` skips the taps and the naming. Since the room is set here, the
  // move-in with its random room and first pieces never runs for this pet. `worn` is copied so
  // that the pet doesn't share an array with the table.
  Object.assign(pet, { phase: 'active', name, room, accessories: [...demo.worn] })
  // Needs that aren't named keep their starting values: ana's pet gets hunger 76 and energy 55 but
  // stays at happiness 70. Without `needs` this does nothing.
  Object.assign(pet.needs, demo.needs)
  // A new life starts at 0 XP, so the amount granted is meant as the pet's total.
  grantXp(pet, demo.xp)
  // Replaces the single storey that came with the egg. Each new one gets the same mailbox design;
  // duda's two lists make a house of two floors.
  pet.storeys = demo.storeys.map((pieces) => {
    const storey = newStorey(mailbox)
    for (const [item, ...spot] of pieces) setUp(storey, giveFurniture(app, pet, item), ...spot)
    return storey
  })
  for (const item of demo.spare ?? []) giveFurniture(app, pet, item)
  // Worn accessories are given too, because the accessories route refuses an id that the inventory
  // lacks. Bruno's pet thus owns `cachecol`, `cowboy` and `aviador` and wears the first.
  for (const accessory of [...demo.worn, ...(demo.wardrobe ?? [])])
    givePiece(app, pet, { kind: 'accessory', accessory })
}

/**
 * `demoUser` turns the user name into the id under which the pet is stored, so the demo accounts
 * have to exist by now.
 */
export function demoPets(app: App): void {
  for (const [username, demo] of Object.entries(DEMO_PETS)) raise(app, demoUser(app, username), demo)
}
