/*
 * Asks the server whether the pet is due for its rupture, shows a dialog that must be confirmed,
 * and then plays a timed scene that ends in a choice of eggs. The script's steps patch one scene
 * state, from which the picture, captions and flash are drawn, and also set off particles and
 * sounds. Skipping swaps the remaining steps for a short list that leads to the same meadow. The
 * choice is posted to the server, and the scene goes away when the store no longer holds an active
 * pet.
 */
import { useEffect, useEffectEvent, useReducer, useRef, useState } from 'react'
import { frameTime } from '#core/graphics/frames.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { useIsPlaying } from '#core/ui/play/playing.ts'
import { Panel } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { useElementSize } from '#core/ui/play/use-element-size.ts'
import { Shout } from '#core/ui/play/voices.tsx'
import type { Egg } from '#shared/pet/egg.ts'
import type { ActivePet, Pet } from '#shared/pet/records.ts'
import type { RuptureOffer } from '#shared/battle/records.ts'
import { petRequest } from '../../state/requests.ts'
import { useActivePet, useCalmMode, usePet } from '../../state/store.ts'
import { later } from '../../state/timers.ts'
import { SceneDialog } from '../../widgets/scene-dialog.tsx'
import { useBattle } from '../store.ts'
import { useOffer } from '../use-offer.ts'
import { AwakeningParticles, type ParticlesHandle } from './awakening-particles.tsx'
import { EggMeadow } from './egg-meadow.tsx'
import { awakeningLayout, pullsOf } from './layout.ts'
import { AwakeningRoom } from './room-scene.tsx'
import {
  type AwakeningScene,
  awakeningScript,
  type AwakeningStep,
  INITIAL_SCENE,
  SKIP_STEPS,
} from './script.ts'
import { awakeningSound } from './sound.ts'
import './awakening.css'

/**
 * The least time a choice takes, so that the flash can fill the screen even if the server answers
 * at once.
 */
const CHOICE_MS = 900
const AFTERGLOW_MS = 3000

/** Once in its life a pet becomes an egg again, or another one takes its place. */
export function AwakeningCinematic() {
  const pet = useActivePet()
  const { value: offer, error } = useOffer<RuptureOffer>('/pets/@me/rupture')
  const [isReady, setReady] = useState(false)
  const isPlaying = useIsPlaying()
  // Until there is a scene, the pet's skills may ask for their decisions.
  const isOff = offer ? !offer.eligible : error !== null
  // While the question is open this stays false, and so it does for an eligible pet. A refusal or
  // a failed request makes it true, and a later offer can turn it back.
  useEffect(() => useBattle.setState({ isAwakeningOff: isOff }), [isOff])
  if (!pet || !offer?.eligible) return null
  // Stands before the check for a running game, so that a game which opens later can't take down a
  // scene that has begun.
  if (isReady) return <Awakening pet={pet} options={offer.options} />
  if (isPlaying) return null
  // Closing does nothing here, so the button is the only way on.
  return (
    <GameDialog mood="pet" size="sm" label="Aviso" className="awakening-gate" onClose={() => {}}>
      <p>{pet.name} não está se sentindo muito bem...</p>
      <GoButton onClick={() => setReady(true)}>
        Continuar
        <Icon name="chevronRight" />
      </GoButton>
    </GameDialog>
  )
}

/**
 * A step names only the fields it changes. The merge is shallow: a caption is replaced as a whole.
 */
const patch = (scene: AwakeningScene, change: Partial<AwakeningScene>): AwakeningScene => ({
  ...scene,
  ...change,
})

/** Plays the script, or, once it is skipped, what stands in its place. */
function useScript(name: string, stage: number, play: (step: AwakeningStep) => void) {
  // Built once: a later change of name or stage neither rewrites the script nor starts it again.
  const [script] = useState(() => awakeningScript(name, stage))
  const [isSkipped, setSkipped] = useState(false)
  // Lets a timer set long ago call the newest function, with the current layout after a resize,
  // without the effect running again.
  const onStep = useEffectEvent(play)
  useEffect(() => {
    // All timers are set at once, and each time counts from this moment. For the skipping steps
    // that is the moment of the skip, not the start of the scene.
    const cancels = (isSkipped ? SKIP_STEPS : script).map((step) => later(step.at, () => onStep(step)))
    // Runs on a skip as well as on leaving; otherwise old steps would overwrite the scene that the
    // skip has set up.
    return () => cancels.forEach((cancel) => cancel())
  }, [isSkipped, script])
  return { isSkipped, skip: () => setSkipped(true) }
}

function Awakening({ pet, options }: { pet: ActivePet; options: RuptureOffer['options'] }) {
  const name = pet.name || 'Mascote'
  const calm = useCalmMode()
  const [measure, size] = useElementSize({ width: 1280, height: 720 })
  const layout = awakeningLayout(size.width, size.height)
  const particles = useRef<ParticlesHandle>(null)
  const [scene, change] = useReducer(patch, INITIAL_SCENE)
  const { isSkipped, skip } = useScript(name, pet.stage, (step) => {
    if (step.scene) change(step.scene)
    // The sound goes through the same call, so a step without the particles' handle changes the
    // scene but plays nothing.
    if (particles.current) step.run?.({ layout, particles: particles.current, sound: awakeningSound })
  })
  // The function itself is the cleanup, so sounds end with the scene. React calls it without its
  // object, so it must not rely on this.
  useEffect(() => awakeningSound.stop, [])

  const [selectedId, select] = useState<string | null>(null)
  const [isChoosing, setChoosing] = useState(false)
  // Looked up anew on each render; undefined as long as no egg is picked.
  const selected = options.find(({ id }) => id === selectedId)
  const { fade, caption, flash, meadow, title, dive, interactive } = scene
  const isRoom = meadow === 'off'
  // Only in the room, after the fade has begun, and once: a second skip would have nothing left to
  // replace.
  const maySkip = isRoom && fade && !isSkipped

  // On success it returns with the eggs still locked and the flash still on, since the new record
  // takes the scene away. On failure both are undone; the picked egg stays picked, so the panel
  // comes back for another try.
  async function choose({ id, egg }: RuptureOffer['options'][number]): Promise<void> {
    setChoosing(true)
    awakeningSound.confirm()
    change({ flash: 'in' })
    if (await takeEgg(id, egg)) return
    change({ flash: 'out' })
    setChoosing(false)
  }

  // Escape does nothing while a flash is coming in. The particles lie over the room and the meadow
  // alike and stay mounted through the change, so those in flight go on.
  return (
    <SceneDialog
      label="A Ruptura"
      className="awakening"
      mood="pet"
      calm={calm}
      onEscape={() => maySkip && flash !== 'in' && skip()}
    >
      <div ref={measure} className="awakening-picture" style={cssVars(pullsOf(layout))}>
        {isRoom ? (
          <AwakeningRoom {...{ pet, scene, layout, calm }} />
        ) : (
          <EggMeadow
            eggs={options.map(({ id, egg, isOriginal }) => ({
              id,
              egg,
              name: isOriginal ? name : undefined,
            }))}
            u={layout.u}
            state={meadow}
            interactive={interactive && !isChoosing}
            selected={selectedId}
            onPick={(id) => select(id === selectedId ? null : id)}
            onHover={awakeningSound.hover}
          />
        )}
        <AwakeningParticles {...size} handle={particles} />
        {dive && isRoom && <i className="awakening-speed" />}
      </div>
      {!isRoom && title > 0 && (
        <div className="awakening-title" data-aside={selected ? '' : undefined}>
          <Shout role="heading" aria-level={2}>
            O destino está em suas mãos.
          </Shout>
          {title > 1 && <p>Escolha quem vai acompanhar você nesta nova jornada.</p>}
        </div>
      )}
      {selected && !isChoosing && (
        <ConfirmEgg
          name={selected.isOriginal ? name : undefined}
          onBack={() => select(null)}
          onChoose={() => choose(selected)}
        />
      )}
      <i className="awakening-bars" data-in={fade || undefined} />
      {caption && (
        <p key={caption.at} className="awakening-caption" role="status">
          <b style={caption.who === 'pet' ? cssVars({ role: pet.appearance.body }) : undefined}>
            {caption.who === 'pet' ? name : 'Você'}
          </b>
          {caption.text}
        </p>
      )}
      <i className="awakening-cover" data-lifted={fade || undefined} />
      <i className="awakening-flash" data-state={flash} />
      {maySkip && (
        <button type="button" className="btn secondary sm awakening-skip" onClick={skip}>
          Pular
        </button>
      )}
    </SceneDialog>
  )
}

/** The server gives the new pet, whose record ends the scene. */
async function takeEgg(choice: string, egg: Egg): Promise<boolean> {
  const from = frameTime()
  // What is left of the shortest time when it is called: 650 after 250 ms, and 0 once 900 ms have
  // passed.
  const rest = () => Math.max(0, CHOICE_MS - (frameTime() - from))
  const answer = await petRequest<{ pet: Pet }>('post', '/pets/@me/rupture/choose', { choice, egg }, rest)
  // An empty answer means that the request failed; the caller then restores the choice.
  if (!answer) return false
  // It outlives the scene.
  const glow = Object.assign(document.createElement('div'), { className: 'awakening-afterglow' })
  // Placed in the body, outside React's tree, because the scene is removed while it still glows.
  // Nothing else cleans it up, hence the timer of its own.
  document.body.append(glow)
  setTimeout(() => glow.remove(), AFTERGLOW_MS)
  usePet.setState({ scene: true })
  return true
}

interface ConfirmEggProps {
  /** Of the user's own pet. */
  name?: string
  onBack: () => void
  /**
   * Also resolves after a failed choice, so that the button doesn't stay busy.
   */
  onChoose: () => Promise<void>
}

/**
 * The name decides the whole text: with one it promises a new start together, without one it
 * speaks of an unknown egg.
 */
const ConfirmEgg = ({ name, onBack, onChoose }: ConfirmEggProps) => (
  <Panel className="awakening-confirm" role="group" aria-label="Confirmar ovo">
    <p>
      {name ? (
        <>
          <b>{name}</b> volta como um ovo, no nível 1. Vocês recomeçam juntos.
        </>
      ) : (
        <>
          <b>Um ovo desconhecido.</b> Ninguém sabe quem está lá dentro; você vai conhecer e escolher o nome.
        </>
      )}
    </p>
    <small>Nível e formas evoluídas voltam ao começo. Suas moedas, itens e móveis continuam com você.</small>
    <div>
      <button type="button" className="btn secondary" onClick={onBack}>
        Voltar
      </button>
      <BusyButton onClick={onChoose}>{name ? `Recomeçar com ${name}` : 'Escolher este ovo'}</BusyButton>
    </div>
  </Panel>
)
