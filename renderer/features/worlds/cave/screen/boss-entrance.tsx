import { type CSSProperties, useEffect, useState } from 'react'
import { CreatureArt } from '#art/creature/creature-art.tsx'
import { useEvery } from '#core/ui/play/time.ts'
import { Shout, SpeechBubble } from '#core/ui/play/voices.tsx'
import { later, loadProfile, useBattle, useCalmMode } from '#features/pet/index.ts'
import type { RisingBoss } from '#shared/world/cave/answers.ts'
import { BOSS_INTRO_MS, caveBossOf } from '#shared/world/cave/bosses.ts'
import { BOSS_SPOT } from '#shared/world/cave/map.ts'
import { useAnchor } from '../../screen/view/world-view.ts'
import { playFanfareSound } from '../../sounds/farm-sounds.ts'
import { useCaveScene } from './scene.ts'
import './boss-entrance.css'

const TALKS_MS = 900
const LEAVES_MS = BOSS_INTRO_MS - 900
/** The battle may never come. */
const ENDS_MS = BOSS_INTRO_MS + 5000
const BATTLE_OPENS_MS = 700
const TYPE_STEP_MS = 34

const SIZE_PX = 400
/** In world units. */
const HEIGHT = 12

type Phase = 'rise' | 'talk' | 'trans'

function end(): void {
  useCaveScene.setState({ boss: null })
  // News of the battle may have been lost.
  if (!useBattle.getState().view) void loadProfile({ quiet: true })
}

function usePhase({ battleId }: RisingBoss): Phase {
  const [phase, setPhase] = useState<Phase>('rise')
  useEffect(() => {
    const timers = [
      later(TALKS_MS, () => {
        setPhase('talk')
        playFanfareSound()
      }),
      later(LEAVES_MS, () => setPhase('trans')),
      later(ENDS_MS, end),
    ]
    return () => timers.forEach((cancel) => cancel())
  }, [])
  const hasBegun = useBattle(({ view }) => view?.id === battleId && view.phase !== 'countdown')
  useEffect(() => (hasBegun ? later(BATTLE_OPENS_MS, end) : undefined), [hasBegun])
  return phase
}

/** The boss rises over its place, speaks, and the fight begins. */
export function BossEntrance({ boss }: { boss: RisingBoss }) {
  const calm = useCalmMode()
  const phase = usePhase(boss)
  const { id, v, line } = boss
  const { name, title, glow } = caveBossOf(id)
  const figure = useAnchor<HTMLDivElement>(
    () => ({ at: BOSS_SPOT }),
    ({ style }, { x, y, scale }) => {
      const size = scale * HEIGHT
      style.transform = `translate(${x - size / 2}px, ${y - 0.93 * size}px) scale(${size / SIZE_PX})`
    },
  )
  const speech = useAnchor<HTMLDivElement>(
    () => ({ at: BOSS_SPOT }),
    ({ style }, { x, y, scale }) => {
      // Beside its head: over it there may be no room.
      style.translate = `${x + 0.28 * scale * HEIGHT}px ${y - 0.48 * scale * HEIGHT}px`
    },
  )
  return (
    <div className="cave-boss" data-phase={phase} style={{ '--glow': glow } as CSSProperties}>
      <div ref={figure} className="cave-boss-figure">
        <CreatureArt {...{ id, v, calm }} size={SIZE_PX} mood={phase === 'rise' ? 'idle' : 'roar'} />
      </div>
      <div ref={speech} className="world-anchor cave-boss-speech">
        {phase === 'talk' && (
          <SpeechBubble role="status" tail="12%">
            <TypeLine text={line} calm={calm} />
          </SpeechBubble>
        )}
      </div>
      <p className="cave-boss-bar">Chefe da caverna</p>
      <div className="cave-boss-bar">
        <Shout>{name}</Shout>
        {title}
      </div>
      {phase === 'trans' && (
        <>
          <div className="cave-boss-burst" />
          <div className="cave-boss-flash" />
        </>
      )}
    </div>
  )
}

/** The letters to come keep their room, so that nothing moves. */
function TypeLine({ text, calm }: { text: string; calm: boolean }) {
  const [letters, setLetters] = useState(0)
  const isTyping = !calm && letters < text.length
  useEvery(isTyping ? TYPE_STEP_MS : null, () => setLetters((count) => count + 1))
  const shown = isTyping ? letters : text.length
  return (
    <>
      <span aria-hidden>
        {text.slice(0, shown)}
        <span className="cave-boss-untyped">{text.slice(shown)}</span>
      </span>
      <span className="visually-hidden">{text}</span>
    </>
  )
}
