/*
 * Shows the angler's level, tackle and switch for the lake's sounds, and lets the tackle be
 * changed. `FishingPanel` loads the state if it is absent and wraps `FishingHud`, which can also
 * stand alone and builds a `HudSlot` for the rod, the bait and the bucket. Tackle and chosen bait
 * come from the fishing store, and choices go back to it; the phase of the line comes from the
 * parent and decides whether the rod may be changed and the line reeled in.
 */
import { type SyntheticEvent, useEffect, useState } from 'react'
import { plural } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { HudButton, HudCard } from '#core/ui/play/hud.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { classes } from '#core/ui/play/style.ts'
import { serverNow } from '#features/pet/world/index.ts'
import { levelProgress } from '#shared/levels.ts'
import { dayNightAt } from '#shared/world/day-night.ts'
import type { FishingState, OwnedRod } from '#shared/world/lake/fishing.ts'
import { BAIT_IDS, BAITS, BUCKET_SIZE, isRod, type RodId, RODS } from '#shared/world/lake/tackle.ts'
import {
  lakeAmbience,
  lakeAmbienceOn,
  setLakeAmbienceOn,
  stopLakeAmbience,
} from '../../sounds/lake-ambience.ts'
import { BaitIcon, BucketIcon, RodIcon } from '../art/index.ts'
import { HudSlot } from './hud-slot.tsx'
import { REEL_IN } from './loop.ts'
import { MeterBar } from './meter-bar.tsx'
import type { FishingPhase } from './phases.ts'
import * as fishing from './store.ts'
import './hud.css'

/**
 * The count at which the bait's meter is full: 5 baits fill a quarter of it.
 */
const BAIT_FULL = 20

// Presses on the HUD mustn't reach the world below it.
const stop = (event: SyntheticEvent) => event.stopPropagation()
const SHIELD = { onPointerDown: stop, onClick: stop, onWheel: stop }

/**
 * An id that isn't in the table of rods is shown as it is.
 */
const rodName = ({ id }: OwnedRod) => (isRod(id) ? RODS[id].name : id)

/**
 * Casts are rounded to whole ones. For the other kind `left` is divided by 60 and rounded up: 90
 * gives 2 min, and even 0 still reads 1 min.
 */
const durabilityText = ({ kind, left }: OwnedRod): string =>
  kind === 'casts'
    ? plural(Math.round(left), 'fisgada', 'fisgadas')
    : `${Math.max(1, Math.ceil(left / 60))} min`

interface FishingHudProps {
  phase: FishingPhase
  /**
   * Without it there is no button to reel in, even with a line out.
   */
  onCancel?: () => void
  /** With the switch for the lake's sounds. */
  lake?: boolean
  compact?: boolean
}

/** What the user fishes with. */
export function FishingHud({ phase, onCancel, lake = false, compact = false }: FishingHudProps) {
  const state = fishing.useFishing(({ state }) => state)
  // One value for both menus, so opening one closes the other.
  const [open, setOpen] = useState<'rod' | 'bait' | null>(null)
  if (!state) return null
  const { rods, baits, hasBucket, bucket } = state
  // Whoever owns no rod, bucket or bait sees no HUD. A bait with a count of 0 doesn't count as
  // owned.
  if (!rods.length && !hasBucket && !BAIT_IDS.some((id) => baits[id])) return null

  // The fight isn't included, so its phase shows no button to reel in.
  const isOut = phase.kind === 'wait' || phase.kind === 'bite'
  const menu = (which: 'rod' | 'bait') => ({
    isOpen: open === which,
    onToggle: (isOpen: boolean) => setOpen(isOpen ? which : null),
  })
  return (
    <div className="fishing-hud" data-compact={compact || undefined} {...SHIELD}>
      {onCancel && isOut && (
        <button type="button" className={`btn sm ${REEL_IN}`} onClick={onCancel}>
          Recolher a linha
        </button>
      )}
      <div className="fishing-slots">
        {rods.length > 0 && <RodSlot state={state} {...(phase.kind === 'idle' ? menu('rod') : {})} />}
        <BaitSlot state={state} {...menu('bait')} />
        {hasBucket && (
          <HudSlot
            title={`Balde: ${bucket.length} de ${BUCKET_SIZE} peixes`}
            icon={<BucketIcon size={30} fish={bucket.length} />}
            meter={<MeterBar full label="Balde" value={bucket.length / BUCKET_SIZE} />}
          />
        )}
        {lake && <SoundSwitch />}
      </div>
    </div>
  )
}

interface SlotProps {
  state: FishingState
  isOpen?: boolean
  onToggle?: (open: boolean) => void
}

/**
 * `menu` holds `isOpen` and `onToggle`, or nothing unless the phase is idle; `HudSlot` then
 * disables the change. The rod in hand is found among the others by id, so it needn't be the same
 * object.
 */
function RodSlot({ state: { rods, rod }, ...menu }: SlotProps) {
  return (
    <HudSlot
      title={rod ? `${rodName(rod)}: ${durabilityText(rod)}` : 'Sem vara'}
      icon={rod ? <RodIcon rod={rod.id as RodId} size={30} /> : <small>Sem vara</small>}
      meter={<MeterBar label="Durabilidade" value={rod ? rod.left / rod.max : 0} />}
      choices={rods.map((owned) => ({
        id: owned.id,
        icon: <RodIcon rod={owned.id as RodId} size={26} />,
        name: rodName(owned),
        left: durabilityText(owned),
        meter: owned.left / owned.max,
        isChosen: owned.id === rod?.id,
        choose: () => void fishing.equip(owned.id as RodId),
      }))}
      {...menu}
    />
  )
}

function BaitSlot({ state: { baits }, ...menu }: SlotProps) {
  // The choice of bait is kept apart from the tackle's state, so it can name a bait that has run
  // out. That one stays in the menu, disabled and with a count of 0, while other empty baits are
  // left out.
  const chosen = fishing.useFishing(({ bait }) => bait)
  const count = baits[chosen] ?? 0
  const { name } = BAITS[chosen]
  return (
    <HudSlot
      title={`${name}: ${count}`}
      icon={<BaitIcon bait={chosen} size={28} />}
      count={String(count)}
      meter={<MeterBar label="Iscas" value={count / BAIT_FULL} />}
      choices={BAIT_IDS.filter((id) => id === chosen || baits[id]).map((id) => ({
        id,
        icon: <BaitIcon bait={id} size={26} />,
        name: BAITS[id].name,
        left: String(baits[id] ?? 0),
        meter: (baits[id] ?? 0) / BAIT_FULL,
        isChosen: id === chosen,
        disabled: !baits[id],
        choose: () => fishing.setBait(id),
      }))}
      {...menu}
    />
  )
}

function SoundSwitch() {
  // The function itself is passed, so the stored setting is read once, at mount; from then on this
  // state leads and `turn` writes it back.
  const [isOn, setIsOn] = useState(lakeAmbienceOn)
  const label = isOn ? 'Desligar o som do lago' : 'Ligar o som do lago'
  function turn(): void {
    setIsOn(!isOn)
    setLakeAmbienceOn(!isOn)
    // `isOn` is still the value from before the press here, so true means that the sounds have
    // just been switched off. Starting them needs to know whether it's night, by the server's
    // clock.
    if (isOn) stopLakeAmbience()
    else lakeAmbience(dayNightAt(serverNow()).nightness > 0.5)
  }
  return (
    <HudButton title={label} aria-label={label} onClick={turn}>
      <Icon name={isOn ? 'volume' : 'volumeOff'} size={18} />
    </HudButton>
  )
}

/** For who has never caught anything. */
export const HOW_TO_CAST = 'Vá até a beira da água, segure o clique nela por 1 segundo e solte.'

interface FishingPanelProps {
  phase: FishingPhase
  onCancel: () => void
  className?: string
}

export function FishingPanel({ phase, onCancel, className }: FishingPanelProps) {
  const state = fishing.useFishing(({ state }) => state)
  // It was asked for as the lake opened. Should that have failed, nobody could fish.
  useEffect(() => {
    // If this fails too, the state stays null and the effect doesn't run again by itself, so a
    // server that is down isn't asked in a loop.
    if (!state) void fishing.load()
  }, [state])
  if (!state) return null
  const { level = 1 } = state
  const { have, span } = levelProgress(state)
  const title = `${have} de ${span} XP`
  // Both are needed to fish; owning a rod without having it in hand isn't enough.
  const isEquipped = state.rod && state.hasBucket
  // The level is checked as well, because the progress within it is 0 again just after a rise:
  // level 3 with 0 XP has fished, level 1 with 0 XP hasn't.
  const hasFished = level > 1 || have > 0
  return (
    <HudCard className={classes('fishing-panel', className)} {...SHIELD}>
      <div title={title}>
        <b>Pesca nv. {level}</b>
        <Meter thin label={title} value={have} max={span} tone="var(--toy-violet)" />
      </div>
      {!isEquipped ? (
        <p>Para pescar, compre vara e balde com a Dona Cida, na barraca da entrada.</p>
      ) : (
        !hasFished && <p>{HOW_TO_CAST}</p>
      )}
      <FishingHud lake {...{ phase, onCancel }} />
    </HudCard>
  )
}
