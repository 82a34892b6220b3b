import { Icon } from '#core/ui/controls/icon.tsx'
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
import { saySign } from '../../screen/view/feedback.ts'
import { WorldSign } from '../../screen/view/world-sign.tsx'
import type { WorldView } from '../../screen/view/world-view.ts'
import { CAVE_LOCKED_TEXT, KEEPER_GREETINGS, SHOP_UNLOCK_LEVELS, VILLAGE_EXITS } from './places.ts'

const SPOT_VISIBLE_DISTANCE = 360
const COUNTER_REACH = 64
const BUBBLE_MS = 5200

const isNear = (at: Point) => (view: WorldView) => !!view.me && distance(view.me, at) < SPOT_VISIBLE_DISTANCE

/** At the road's end the tool bar would lie over the sign, for who has just come. */
const BEFORE_THE_FIELD: Point = { x: VILLAGE_EXITS.campo.at.x, y: VILLAGE_EXITS.campo.at.y - 27 }

const Padlock = () => <Icon name="lock" size={13} />

interface VillageSignsProps {
  level: number
  onShop: (id: ShopId) => void
  onRoad: (road: VillageRoadId) => void
}

/** Over counters, the cave and the roads. */
export function VillageSigns({ level, onShop, onRoad }: VillageSignsProps) {
  const isCaveOpen = level >= CAVE_MIN_LEVEL
  function goToCounter(id: ShopId, counter: Point): void {
    const me = walkerNow('vila')
    if (me && distance(me, counter) <= COUNTER_REACH) onShop(id)
    else saySign(id, KEEPER_GREETINGS[id], BUBBLE_MS)
  }
  return (
    <>
      {VILLAGE_SHOPS.map((shop) => {
        const { id, name, keeper } = shop
        const counter = shopCounter(shop)
        const needed = SHOP_UNLOCK_LEVELS[id] ?? 1
        const isLocked = level < needed
        return (
          <WorldSign
            key={id}
            id={id}
            at={counter}
            lift={3}
            when={isNear(counter)}
            title={isLocked ? `${name}: abre no nível ${needed} de fazendeiro` : `${name}: ${keeper}`}
            onClick={() => goToCounter(id, counter)}
          >
            {isLocked && <Padlock />}
            {name}
          </WorldSign>
        )
      })}
      <WorldSign
        id="caverna"
        at={VILLAGE_CAVE}
        lift={4.4}
        when={isNear(VILLAGE_CAVE)}
        title={
          isCaveOpen ? VILLAGE_EXITS.caverna.label : `Entrada da caverna (abre no nível ${CAVE_MIN_LEVEL})`
        }
        onClick={() => (isCaveOpen ? onRoad('caverna') : saySign('caverna', CAVE_LOCKED_TEXT, BUBBLE_MS))}
      >
        {!isCaveOpen && <Padlock />}
        Caverna
      </WorldSign>
      <RoadSign road="campo" at={BEFORE_THE_FIELD} icon="chevronDown" onRoad={onRoad} />
      <RoadSign road="fazenda" at={VILLAGE_EXITS.fazenda.at} icon="chevronUp" onRoad={onRoad} />
    </>
  )
}

interface RoadSignProps extends Pick<VillageSignsProps, 'onRoad'> {
  road: VillageRoadId
  at: Point
  icon: 'chevronDown' | 'chevronUp'
}

function RoadSign({ road, at, icon, onRoad }: RoadSignProps) {
  const { label } = VILLAGE_EXITS[road]
  if (!petAreas.has(road)) return null
  return (
    <WorldSign id={`para ${road}`} at={at} lift={1.6} title={label} onClick={() => onRoad(road)}>
      <Icon name={icon} size={14} />
      {label}
    </WorldSign>
  )
}
