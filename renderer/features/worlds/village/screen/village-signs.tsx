import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { petAreas } from '#features/pet/index.ts'
import { CAVE_MIN_LEVEL } from '#shared/world/cave/map.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import {
  shopCounter,
  type ShopId,
  VILLAGE_CAVE,
  VILLAGE_SHOPS,
  type VillageRoadId,
} from '#shared/world/village.ts'
import { walkerNow } from '../../screen/entry/start-world.ts'
import { EdgeSigns, type Place } from '../../screen/view/edge-signs.tsx'
import { saySign } from '../../screen/view/feedback.ts'
import { WorldSign } from '../../screen/view/world-sign.tsx'
import { COUNTER_REACH } from './outlook.ts'
import { CAVE_LOCKED_TEXT, KEEPER_GREETINGS, SHOP_UNLOCK_LEVELS, VILLAGE_EXITS } from './places.ts'

const BUBBLE_MS = 5200

/** At the road's end the tool bar would lie over the sign, for who has just come. */
const BEFORE_THE_FIELD: Point = { x: VILLAGE_EXITS.campo.at.x, y: VILLAGE_EXITS.campo.at.y - 27 }

interface VillageSignsProps {
  level: number
  onShop: (id: ShopId) => void
  onRoad: (road: VillageRoadId) => void
  /** Turns the camera there. */
  onLook: (at: Point) => void
}

interface VillagePlace extends Place {
  title: string
  icon?: IconName
  visit: () => void
}

/** Over counters, the cave and the roads; at the picture's edge for those outside it. */
export function VillageSigns({ level, onShop, onRoad, onLook }: VillageSignsProps) {
  function goToCounter(id: ShopId, counter: Point): void {
    const me = walkerNow('vila')
    if (me && distance(me, counter) <= COUNTER_REACH) onShop(id)
    else saySign(id, KEEPER_GREETINGS[id], BUBBLE_MS)
  }
  const shops = VILLAGE_SHOPS.map((shop): VillagePlace => {
    const { id, name, keeper } = shop
    const at = shopCounter(shop)
    const needed = SHOP_UNLOCK_LEVELS[id] ?? 1
    const isLocked = level < needed
    return {
      id,
      label: name,
      at,
      lift: 4.6,
      title: isLocked ? `${name}: abre no nível ${needed} de fazendeiro` : `${name}: ${keeper}`,
      icon: isLocked ? 'lock' : undefined,
      visit: () => goToCounter(id, at),
    }
  })
  const isCaveOpen = level >= CAVE_MIN_LEVEL
  const cave: VillagePlace = {
    id: 'caverna',
    label: 'Caverna',
    at: VILLAGE_CAVE,
    lift: 4.4,
    title: isCaveOpen ? VILLAGE_EXITS.caverna.label : `Entrada da caverna (abre no nível ${CAVE_MIN_LEVEL})`,
    icon: isCaveOpen ? undefined : 'lock',
    visit: () => (isCaveOpen ? onRoad('caverna') : saySign('caverna', CAVE_LOCKED_TEXT, BUBBLE_MS)),
  }
  const road = (id: VillageRoadId, at: Point, icon: IconName): VillagePlace => {
    const { label } = VILLAGE_EXITS[id]
    return { id: `para ${id}`, label, at, lift: 1.6, title: label, icon, visit: () => onRoad(id) }
  }
  const roads = [
    ...(petAreas.has('campo') ? [road('campo', BEFORE_THE_FIELD, 'chevronDown')] : []),
    ...(petAreas.has('fazenda') ? [road('fazenda', VILLAGE_EXITS.fazenda.at, 'chevronUp')] : []),
  ]
  const places = [...shops, cave, ...roads]
  return (
    <>
      {places.map(({ label, icon, visit, ...sign }) => (
        <WorldSign key={sign.id} {...sign} onClick={visit}>
          {icon && <Icon name={icon} size={13} />}
          {label}
        </WorldSign>
      ))}
      <EdgeSigns
        places={places}
        onPick={({ at, visit }) => {
          onLook(at)
          visit()
        }}
      />
    </>
  )
}
