/*
 * Draws the hot potato's HUD from two sources. The view's `pot` decides the message, the fuse, the
 * rows and whether the user is cursed, while the HUD store tells how the aiming goes. `BatataHud`
 * works out the holder once and passes the result down; the sights and the throw hint read the
 * store by themselves. Without a pot nothing is drawn.
 */
import { HudChip, HudSpot } from '#core/ui/play/hud.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useTimed } from '#core/ui/play/time.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { burningOn, burntMs, type PotView } from '#shared/party/views/potato.ts'
import { partyNow } from '../../client.ts'
import type { HudProps } from '../../core/mode.ts'
import { usePartySettings } from '../../core/settings.ts'
import { PartyClock } from '../../hud/clock.tsx'
import { formatTenths } from '../../hud/formats.ts'
import { Crosshair, HudBoard, HudFrame, HudRing, HudRow, HudTop, PartyHud } from '../../hud/pieces.tsx'
import { displayNameOf, roundCount } from '../../hud/players.ts'
import { type PartyHudState, usePartyHud } from '../../hud/store.ts'
import './batata-hud.css'

/**
 * Shorter than the 100 ms that one shown digit lasts, so the countdown need not skip a tenth.
 */
const FUSE_TICK_MS = 60

export function FuseIcon() {
  return (
    <svg width={16} height={16} viewBox="0 0 24 24" aria-hidden="true">
      <ellipse cx={10.5} cy={15.5} rx={9} ry={7} fill="#d9965a" stroke="#7a4a22" strokeWidth={1.5} />
      <path d="M18 0c1 3 5 4.5 5 8a4.5 4.5 0 0 1-9 0c0-3 3-4 4-8" fill="#ff7a1a" />
      <path d="M18.5 5c.5 1.5 2.3 2.3 2.3 4a2.3 2.3 0 0 1-4.6 0c0-1.5 1.8-2.3 2.3-4" fill="#ffd23f" />
    </svg>
  )
}

/**
 * Counts down from `peek` by the time already burnt: a peek of 5000 with 1200 burnt gives "3,8s".
 * Null when there is no peek, or once the burnt time reaches POT_PEEK_MS; the rest of the fuse
 * then stays secret.
 */
function fuseText(pot: PotView): string | null {
  const burnt = burntMs(pot, partyNow())
  if (pot.peek === null || burnt >= PARTY_RULES.POT_PEEK_MS) return null
  return `${formatTenths(Math.max(0, pot.peek - burnt) / 1000)}s`
}

/**
 * With no peek the period is null, since no passing of time could give a text. The chip stays in
 * place with "??" when the text runs out.
 */
function FuseChip({ pot }: { pot: PotView }) {
  const text = useTimed(() => fuseText(pot), pot.peek === null ? null : FUSE_TICK_MS)
  return (
    <HudChip hot={text !== null} className={classes('batata-fuse', !text && 'is-hidden')} title="Pavio">
      <FuseIcon />
      <span>{text ?? '??'}</span>
    </HudChip>
  )
}

/**
 * The order of the checks matters: the phases come before the potato's place, and a flight comes
 * before the holder. A null holder gives null, and `HudTop` then shows no message.
 */
function messageOf({ phase, burned, fly, holder }: PotView, me: string): string | null {
  if (phase === 'ready') return 'Espalhe-se!'
  if (phase === 'boom') return `${displayNameOf(burned ?? '')} queimou!`
  if (fly) return `${displayNameOf(fly.from)} jogou em ${displayNameOf(fly.to)}!`
  if (holder === me) return 'A batata está com VOCÊ!'
  return holder && `A batata está com ${displayNameOf(holder)}`
}

/**
 * Goes from the first missing condition to the last: not aiming, nobody in sight, the way back
 * still closed. Only when all three are met does it invite the user to let go.
 */
function hintOf({ aiming, target, hold, back }: PartyHudState): string {
  if (!aiming) return hold < 1 ? 'Segurando...' : 'Segure o clique para mirar'
  if (!target) return 'Ninguém na mira: aponte para alguém'
  const name = displayNameOf(target)
  return back < 1 ? `Espere o anel encher para devolver para ${name}` : `Solte para jogar em ${name}!`
}

/**
 * Subscribes on its own, so `BatataHud` does not have to read the aiming state.
 */
function ThrowHint() {
  return <HudChip hot>{usePartyHud(hintOf)}</HudChip>
}

/**
 * A user without the potato gets only the crosshair. For the holder the outer ring shows `hold`;
 * the ring of radius 17 fits inside it and appears only while somebody is in sight and `back` is
 * under 1.
 */
function Sights({ isCursed }: { isCursed: boolean }) {
  const { aiming, target, hold, back } = usePartyHud((hud) => hud)
  return (
    <Crosshair className={classes('batata-sights', aiming && 'is-aim', target && back >= 1 && 'is-target')}>
      {isCursed && <HudRing share={hold} color="#ffb13d" track />}
      {isCursed && target && back < 1 && <HudRing share={back} color="#4fc3ff" radius={17} />}
    </Crosshair>
  )
}

/**
 * A player is in the round while `pot.spawns` has their id; this picks the rows, the board's
 * corner and who gets a first-person crosshair. Sights and throw hint also need the pointer lock.
 */
export function BatataHud({ v, me, locked }: HudProps) {
  const isFirstPerson = usePartySettings(({ cam }) => cam === 'fp')
  const { pot } = v
  if (!pot) return null
  const holder = burningOn(pot)
  const isCursed = holder === me
  const message = messageOf(pot, me)
  const overlay = (
    <>
      {isCursed && <HudFrame tone="var(--toy-red)" periodMs={750} />}
      {locked && (isCursed || (isFirstPerson && me in pot.spawns)) && <Sights isCursed={isCursed} />}
    </>
  )
  // The message is its own key, so it pops again when the words change and not at each view that
  // repeats them.
  return (
    <PartyHud className={classes(isCursed && 'is-cursed')} overlay={overlay}>
      <HudTop message={message} messageKey={message ?? ''}>
        <HudChip>
          Rodada {pot.round} de {roundCount(v)}
        </HudChip>
        {pot.phase === 'ready' && <PartyClock v={v} big />}
        {pot.phase === 'play' && <FuseChip pot={pot} />}
      </HudTop>
      {/* At the bottom, a watcher's key hints would lie over it. */}
      <HudSpot at={me in pot.spawns ? 'bottom-left' : 'top-left'}>
        <HudBoard className="batata-burns">
          {v.players
            .filter(({ id }) => id in pot.spawns)
            .map(({ id }) => (
              <HudRow
                key={id}
                {...{ v, id, me }}
                className={classes(id === holder && 'is-hot', id === pot.burned && 'is-burned')}
              >
                {pot.burns[id] > 0 && (
                  <>
                    <FuseIcon />
                    <b>{pot.burns[id]}</b>
                  </>
                )}
              </HudRow>
            ))}
        </HudBoard>
      </HudSpot>
      {isCursed && locked && (
        <HudSpot at="bottom">
          <ThrowHint />
        </HudSpot>
      )}
    </PartyHud>
  )
}
