import { sampleLook } from '#art/gallery/samples.tsx'
import { Hud, HudSpot } from '#core/ui/play/hud.tsx'
import { Stage } from '#core/ui/play/stage.tsx'
import { BattleHud } from '#features/pet/battles/arena/battle-hud.tsx'
import { CaveArena } from '#features/pet/battles/arena/cave.tsx'
import { BattleField } from '#features/pet/battles/arena/field.tsx'
import { BattleFighter } from '#features/pet/battles/arena/fighter.tsx'
import type { BattleFloater } from '#features/pet/battles/arena/looks.ts'
import { StadiumArena } from '#features/pet/battles/arena/stadium.tsx'
import type { BattleSide } from '#shared/battle/records.ts'
import { caveBossOf } from '#shared/world/cave/bosses.ts'
import type { Sheet } from '../graphics/sheet.tsx'

const side = (species: 'gato' | 'coelho', more: Partial<BattleSide>): BattleSide => ({
  name: 'Pipoca',
  level: 7,
  types: ['fogo', null],
  hp: 64,
  maxHp: 80,
  status: [],
  buffs: [],
  shield: 0,
  appearance: sampleLook(species, species === 'gato' ? 4 : 9),
  species,
  palette: 'brasa',
  accessories: [],
  ...more,
})
const ME = side('gato', { accessories: ['capa'], shield: 16 })
const RABBIT = side('coelho', {
  name: 'Nevasca',
  level: 8,
  types: ['gelo'],
  status: [{ id: 'burn', turns: 2 }],
  buffs: [{ stat: 'def', pct: -15 }],
})
const BOSS = side('gato', { name: 'Geleon', level: 30, types: ['gelo'], boss: { id: 'gelo', v: 46 } })

const FLOATERS: BattleFloater[] = [
  { id: 0, text: '-18', tone: 'dmg' },
  { id: 1, text: 'Super efetivo!', tone: 'eff' },
  { id: 2, text: 'Queimadura', tone: 'status', glyph: 'burn' },
]
const STILL = { count: 0, kind: null, color: '#fff' }

const scene = (width: number, height: number, foe: BattleSide, down?: boolean) => () => (
  <div style={{ width, height }}>
    <Stage mood="battle">
      <BattleField>
        {foe.boss ? <CaveArena glow={caveBossOf(foe.boss.id).glow} /> : <StadiumArena />}
        <BattleFighter role="foe" side={foe} fx={STILL} floaters={FLOATERS} down={down} />
        <BattleFighter role="me" side={ME} fx={STILL} floaters={[]} />
      </BattleField>
      <Hud>
        <HudSpot at="top-left">
          <BattleHud role="foe" side={foe} hp={34} />
        </HudSpot>
        <HudSpot at="bottom-right">
          <BattleHud role="me" side={ME} hp={64} mp={22} maxMp={40} active />
        </HudSpot>
      </Hud>
    </Stage>
  </div>
)

export default {
  estádio: scene(1120, 540, RABBIT),
  'estádio caído': scene(1120, 540, RABBIT, true),
  caverna: scene(1120, 540, BOSS),
  'caverna baixa': scene(912, 310, BOSS),
  'estádio baixo': scene(912, 310, RABBIT),
  'estádio alto': scene(700, 560, RABBIT),
} satisfies Sheet
