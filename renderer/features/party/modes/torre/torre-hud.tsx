import { Icon } from '#core/ui/controls/icon.tsx'
import { HudCard, HudChip, HudSpot } from '#core/ui/play/hud.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useNow, useTimed } from '#core/ui/play/time.ts'
import { Shout } from '#core/ui/play/voices.tsx'
import { TOWER_ITEMS, TOWER_RULES } from '#shared/party/tower-rules.ts'
import type { TowerView } from '#shared/party/views/tower.ts'
import type { HudProps } from '../../core/mode.ts'
import { usePartySettings } from '../../core/settings.ts'
import { msUntil, PartyClock } from '../../hud/clock.tsx'
import { formatTenths, towerHoldMs } from '../../hud/formats.ts'
import {
  Crosshair,
  HudBoard,
  HudFrame,
  HudRing,
  HudRow,
  HudTop,
  KeyHint,
  PartyHud,
} from '../../hud/pieces.tsx'
import { displayNameOf } from '../../hud/players.ts'
import { usePartyHud } from '../../hud/store.ts'
import { TowerItemIcon } from './item-icon.tsx'
import './torre-hud.css'

const { ITEM_DELAY_MS, PORTAL_WAIT_MS, SHIELD_MS, OT_LEAD_MS } = TOWER_RULES
const TICK_MS = 80
const BOUNCE_MS = 250

interface TowerProps {
  tower: TowerView
  me: string
}

const standings = (tower: TowerView) =>
  Object.keys(tower.spawns).toSorted((a, b) => towerHoldMs(tower, b) - towerHoldMs(tower, a))

/** Ticks only until then. */
const useMsUntil = (time: number | undefined) => useTimed(() => msUntil(time), msUntil(time) ? TICK_MS : null)

export function TorreHud({ v, me, locked }: HudProps) {
  const dizzy = usePartyHud((hud) => hud.dizzy)
  const smoke = usePartyHud((hud) => hud.smoke)
  const isFirstPerson = usePartySettings(({ cam }) => cam === 'fp')
  const { tower } = v
  if (!tower) return null
  const isIn = me in tower.spawns
  const overlay = (
    <>
      {smoke && <div className="torre-smoke" />}
      {dizzy && <HudFrame tone="var(--toy-violet)" periodMs={900} />}
      {isIn && locked && isFirstPerson && <Crosshair />}
    </>
  )
  return (
    <PartyHud className="torre-hud" overlay={overlay}>
      <TopLine {...{ v, tower, me, dizzy }} />
      <HudSpot at="bottom-left">
        <Board {...{ v, tower, me }} />
      </HudSpot>
      {isIn && (
        <HudSpot at="bottom">
          <ShieldTime until={tower.shield[me]} />
          <ItemSlot {...{ tower, me }} />
        </HudSpot>
      )}
    </PartyHud>
  )
}

function messageOf(tower: TowerView): string {
  if (tower.phase === 'ready') return 'Prepare-se para subir!'
  if (tower.ot) return 'Corre pro topo!'
  const onTop = standings(tower).filter((id) => id in tower.on)
  if (onTop.length) return `No topo: ${onTop.map(displayNameOf).join(', ')}`
  const seconds = Math.ceil(msUntil(tower.startAt + ITEM_DELAY_MS) / 1000)
  return seconds ? `Itens em ${seconds} s` : 'Ninguém no topo! Corre!'
}

function TopLine({ v, tower, me, dizzy }: TowerProps & Pick<HudProps, 'v'> & { dizzy: boolean }) {
  const message = useTimed(() => messageOf(tower), TICK_MS)
  const below = (
    <>
      {tower.ot && (
        <div className="torre-overtime" aria-live="polite">
          <Shout className="play-pop" tone="var(--toy-red)">
            OVER TIME
          </Shout>
          <HudChip>Empate! Quem fizer {formatTenths(OT_LEAD_MS / 1000)} s a mais no topo ganha</HudChip>
        </div>
      )}
      {dizzy && (
        <Shout className="torre-dizzy torre-wiggle" tone="var(--toy-violet)">
          CONFUSO!
        </Shout>
      )}
    </>
  )
  return (
    <HudTop {...{ message, below }}>
      {tower.ot && (
        <HudChip hot className="torre-wiggle">
          OVER TIME
        </HudChip>
      )}
      {!tower.ot && tower.rounds > 1 && (
        <HudChip>
          Rodada {tower.round} de {tower.rounds}
        </HudChip>
      )}
      <PartyClock v={v} big={tower.phase === 'ready'} />
      {me in tower.spawns && (
        <HudChip className={classes('torre-crown', me in tower.on && 'is-up')} title="Seu tempo no topo">
          <Icon name="crown" size={18} />
          <CrownTime tower={tower} id={me} />
        </HudChip>
      )}
    </HudTop>
  )
}

function CrownTime({ tower, id }: { tower: TowerView; id: string }) {
  const isUp = id in tower.on
  useNow(isUp ? TICK_MS : null)
  const ms = towerHoldMs(tower, id)
  return (
    <b key={Math.floor(ms / BOUNCE_MS)} className={classes(isUp && 'torre-bounce')}>
      {formatTenths(ms / 1000)}
    </b>
  )
}

function Board({ v, tower, me }: TowerProps & Pick<HudProps, 'v'>) {
  const order = useTimed(() => standings(tower).join(), Object.keys(tower.on).length ? TICK_MS : null)
  return (
    <HudBoard aria-label="Tempo no topo">
      {order.split(',').map((id, at) => (
        <HudRow key={id} {...{ v, id, me }} place={at + 1} up={id in tower.on}>
          <CrownTime {...{ tower, id }} />
        </HudRow>
      ))}
    </HudBoard>
  )
}

function ItemSlot({ tower, me }: TowerProps) {
  const held = tower.held[me]
  const item = held && TOWER_ITEMS[held.k]
  if (!item)
    return (
      <HudCard className="torre-slot">
        <small>Mão vazia: clique dá um soco. Passe numa caixinha para pegar item</small>
      </HudCard>
    )
  const entry = tower.marks.find(({ k, by, pair }) => k === 'portal' && by === me && !pair)
  return (
    <HudCard key={held.k} className={classes('torre-slot is-on play-pop', item.rare && 'is-rare')}>
      <span className="torre-icon">
        <TowerItemIcon k={held.k} size={38} />
        {held.k === 'pistola' && <Recharge />}
      </span>
      <div className="torre-item">
        <b>
          {item.name} {item.uses > 1 && <i>x{held.n}</i>}
        </b>
        <small>{entry ? 'Agora ponha a saída!' : item.desc}</small>
        {entry?.until && <PortalTime until={entry.until} />}
      </div>
      <div className="torre-keys">
        <KeyHint cap="Clique">usar</KeyHint>
        <KeyHint cap="Q">largar</KeyHint>
      </div>
    </HudCard>
  )
}

function Recharge() {
  return <HudRing share={usePartyHud(({ cd }) => cd)} color="var(--toy-green)" track />
}

function PortalTime({ until }: { until: number }) {
  return (
    <Meter
      label="Tempo para pôr a saída"
      value={useMsUntil(until)}
      max={PORTAL_WAIT_MS}
      tone="var(--toy-yellow)"
      thin
    />
  )
}

function ShieldTime({ until }: { until: number | undefined }) {
  const left = useMsUntil(until)
  if (!left) return null
  return (
    <HudCard className="torre-shield">
      <TowerItemIcon k="escudo" size={28} />
      <div className="torre-item">
        <b>Escudo {formatTenths(left / 1000)}s</b>
        <Meter label="Escudo" value={left} max={SHIELD_MS} tone="var(--toy-blue)" thin />
      </div>
    </HudCard>
  )
}
