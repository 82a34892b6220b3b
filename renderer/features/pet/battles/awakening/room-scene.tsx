/*
 * Turns the scene's current values into the picture of the room: backdrop, rift, dragon, orb, pet
 * and beam. Nothing here keeps time or state. What the scene switches off is not mounted at all,
 * and the rest gets its state through data attributes, for the stylesheet to act on. Places and
 * sizes come from the layout, so a new layout moves all the figures together.
 */
import { memo } from 'react'
import { EggArt } from '#art/egg.tsx'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { RoomScene } from '#art/room/scene.tsx'
import type { PetAppearance } from '#shared/pet/appearance.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { type AwakeningLayout, boxOf } from './layout.ts'
import { Rift } from './rift.tsx'
import { type AwakeningScene, LAST_FORM } from './script.ts'
import './room-scene.css'

/**
 * The dragon is drawn by the same component as the pet, with this fixed look.
 */
const DRAGON_LOOK: PetAppearance = {
  species: 'dragao',
  body: '#1e1b4b',
  accent: '#f97316',
  light: '#fde047',
  eyes: 'brilho',
  mark: 'nenhuma',
  pattern: 'liso',
}

interface RoomProps {
  pet: ActivePet
  scene: AwakeningScene
  layout: AwakeningLayout
  calm: boolean
}

/** The pet's own room, in which the rift opens. */
export function AwakeningRoom({ pet, scene, layout, calm }: RoomProps) {
  const { tremor, push, dive, light, rift, pillar, dragon, orb, egg, beam } = scene
  // `u` is the layout's unit of length: at 800 the orb is 96 px wide and the impact 112.
  const { target, u } = layout
  // Flags that are off become undefined, which leaves the attribute out. React would write false
  // as the text "false", and a selector that asks only for the attribute would still match.
  return (
    <div className="awakening-camera" data-tremor={tremor}>
      <div className="awakening-zoom" data-push={push} data-dive={dive || undefined}>
        <Room home={pet.home} />
        <i className="awakening-dim" data-on={light !== 'warm' || undefined} />
        <i className="awakening-danger" data-on={light === 'danger' || undefined} />
        {rift !== 'none' && <Rift state={rift} place={layout.rift} />}
        {pillar && <Pillar {...layout} />}
        {dragon !== 'hidden' && dragon !== 'gone' && <Dragon state={dragon} layout={layout} calm={calm} />}
        {orb && (
          <i
            className="awakening-orb"
            style={{ left: layout.orb.x, top: layout.orb.y, width: 0.12 * u, height: 0.12 * u }}
          />
        )}
        {egg !== 'gone' && <FallingPet {...{ pet, scene, layout, calm }} />}
        {beam && <Beam {...layout} />}
        {beam && (
          <i
            className="awakening-impact"
            style={{ left: target.x, top: target.y, width: 0.14 * u, height: 0.14 * u }}
          />
        )}
      </div>
    </div>
  )
}

/**
 * The scene changes many times while the room stays as it is. The memo holds as long as `home` is
 * the same object, so pass it on as it is rather than as a copy.
 */
const Room = memo(function Room({ home }: { home: ActivePet['home'] }) {
  const { room, placed, floor, wall, size, view } = home
  return (
    <div className="awakening-room">
      <RoomScene {...{ room, placed, floor, wall, size, view }} />
    </div>
  )
})

function Pillar({ pet, target, u }: AwakeningLayout) {
  // The rays form a square around the target, while the pillar stands over the pet's middle and
  // reaches from the top to 6 px below its feet. At a unit of 800 and a pet of 216 they are 1120
  // and about 238 px wide.
  const [rays, width] = [1.4 * u, 1.1 * pet.size]
  return (
    <>
      <i
        className="awakening-rays"
        style={{ left: target.x - rays / 2, top: target.y - rays / 2, width: rays, height: rays }}
      />
      <i className="awakening-pillar" style={{ left: pet.x - width / 2, width, height: pet.feet + 6 }} />
    </>
  )
}

interface DragonProps extends Pick<RoomProps, 'layout' | 'calm'> {
  state: AwakeningScene['dragon']
}

function Dragon({ state, layout, calm }: DragonProps) {
  // Being pulled follows on staring, so the eyes have to stay on in both. The key below is the
  // same for both too: only leaving `fly` mounts a new figure.
  const stares = state === 'stare' || state === 'pulled'
  return (
    <div className="awakening-dragon" data-state={state} style={boxOf(layout.dragon)}>
      <PetFigure
        // Drawn anew where it lands: its moving parts may stay as coarse as they were when it flew out tiny.
        key={String(state === 'fly')}
        appearance={DRAGON_LOOK}
        stage={LAST_FORM}
        size={layout.dragon.size}
        mood={state === 'charge' ? 'angry' : 'grumpy'}
        pose={state === 'fly' ? 'walk' : null}
        // Its glowing eyes lie over the figure's own.
        calm={calm || stares}
      />
      {stares && (
        <>
          <i className="awakening-eye" style={{ left: '40.5%' }} />
          <i className="awakening-eye" style={{ left: '59.5%' }} />
        </>
      )}
    </div>
  )
}

/** Each form enters anew. */
function FallingPet({ pet, scene, layout, calm }: RoomProps) {
  // `form` is what the pet looks like, `egg` what happens to it, even before it is an egg. The
  // outer box keeps its place and flags through the fall, while the inner one is keyed by form and
  // so mounted anew with each. Accessories are worn only in the form the pet began with: at stage
  // 5 that is form 3, and from form 2 on it has none.
  const { form, blink, hit, egg, mood } = scene
  // An egg is drawn at half the pet's size, 108 px for a pet of 216.
  const { size } = layout.pet
  return (
    <div
      className="awakening-pet"
      data-blink={blink || undefined}
      data-hit={hit || undefined}
      data-pulled={egg === 'pulled' || undefined}
      style={boxOf(layout.pet)}
    >
      <div key={form} className="awakening-form" data-form={form}>
        {form === 'egg' ? (
          <EggArt egg={pet.egg} taps={0} required={25} size={0.5 * size} />
        ) : (
          <PetFigure
            appearance={pet.appearance}
            stage={form}
            accessories={form === Math.min(LAST_FORM, pet.stage) ? pet.accessories : []}
            size={size}
            mood={mood}
            // While it flickers its light is filtered, for a moving figure anew in each frame.
            calm={calm || blink}
          />
        )}
      </div>
    </div>
  )
}

/**
 * Painted in this order, so the white core lies on top of the wider, fainter strokes. Widths are
 * meant for a unit of 1100 and shrink with it: at 800 the widest is about 57 px. They also serve
 * as keys and must differ.
 */
const BEAM = [
  { stroke: '#f472b6', width: 78, opacity: 0.5 },
  { stroke: '#fb923c', width: 42, opacity: 0.9 },
  { stroke: '#ffffff', width: 16, opacity: 1 },
]

function Beam({ orb, target, u }: AwakeningLayout) {
  // The control point lies 40 px above the midpoint. A quadratic curve goes only half the way to
  // it, so the beam rises 20 px above the straight line. A `pathLength` of 1 lets dashes be given
  // as shares of the beam, whatever its real length.
  const middle = `${(orb.x + target.x) / 2} ${(orb.y + target.y) / 2 - 40}`
  return (
    <svg className="awakening-beam" aria-hidden>
      {BEAM.map(({ width, ...stroke }) => (
        <path
          key={width}
          {...stroke}
          d={`M${orb.x} ${orb.y}Q${middle} ${target.x} ${target.y}`}
          pathLength={1}
          fill="none"
          strokeLinecap="round"
          strokeWidth={(width * u) / 1100}
        />
      ))}
    </svg>
  )
}
