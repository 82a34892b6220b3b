import { memo } from 'react'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { PanelTitle } from '#core/ui/play/stage.tsx'
import { ACCESSORIES, ACCESSORY_SLOTS, type AccessoryDef, wearAccessory } from '#shared/pet/accessories.ts'
import { rarityClass } from '#shared/pet/rarities.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { react } from '../state/reactions.ts'
import { sendForPet } from '../state/requests.ts'
import { usePet } from '../state/store.ts'
import { workingCopy } from '../state/working-copy.ts'
import { markSeen, NewItemTag } from '../widgets/new-mark.tsx'
import { RarityTag } from '../widgets/rarity-tag.tsx'
import { Resting } from '../widgets/resting.tsx'
import { Tile, TileGrid } from '../widgets/tile.tsx'

const outfit = workingCopy<string[]>(
  () => usePet.getState().pet?.accessories ?? [],
  (accessories) => sendForPet('put', '/pets/@me/accessories', { accessories }),
)

function toggle(id: string): void {
  markSeen('accessory', id)
  const before = outfit.current()
  const worn = before.includes(id) ? before.filter((other) => other !== id) : wearAccessory(before, id)
  if (worn.length > before.length) react('happy', 1500)
  void outfit.change(() => worn)
}

export function Wardrobe({ pet }: { pet: ActivePet }) {
  const worn = outfit.useCopy(({ copy }) => copy) ?? pet.accessories
  const owned = ACCESSORIES.filter(({ id }) => pet.inventory.includes(id))
  if (!owned.length)
    return (
      <p className="style-empty">
        <Icon name="sparkle" size={32} />
        Nenhum acessório ainda. De vez em quando seu mascote acha alguma coisa: cuidando dele, jogando ou só
        com o passar dos dias.
      </p>
    )
  return (
    <>
      <div className="play-panel wardrobe-preview">
        <span className="item-art">
          <PetFigure appearance={pet.appearance} stage={pet.stage} accessories={worn} size={140} />
        </span>
        <div>
          <PanelTitle>{pet.name}</PanelTitle>
          <p className="style-hint">
            Dá para usar vários acessórios juntos, um em cada lugar do corpo. Só um efeito por vez.
          </p>
          <button
            type="button"
            className="btn secondary sm"
            disabled={!worn.length}
            onClick={() => void outfit.change(() => [])}
          >
            Tirar tudo
          </button>
        </div>
      </div>
      <Resting when>
        {ACCESSORY_SLOTS.map(({ id: slot, name }) => {
          const here = owned.filter((accessory) => accessory.slot === slot)
          return (
            here.length > 0 && (
              <section key={slot} aria-label={name}>
                <PanelTitle note={here.length}>{name}</PanelTitle>
                <TileGrid className="wardrobe-grid">
                  {here.map((accessory) => (
                    <AccessoryTile
                      key={accessory.id}
                      accessory={accessory}
                      isWorn={worn.includes(accessory.id)}
                    />
                  ))}
                </TileGrid>
              </section>
            )
          )
        })}
      </Resting>
    </>
  )
}

/** There may be over a hundred, and every save brings a new record: each asks for its own look, which stays equal. */
const AccessoryTile = memo(function AccessoryTile(props: { accessory: AccessoryDef; isWorn: boolean }) {
  const { id, name, rarity } = props.accessory
  const appearance = usePet(({ pet }) => pet?.appearance)
  const stage = usePet(({ pet }) => pet?.stage)
  return (
    <Tile
      className={`${rarityClass(rarity)}${props.isWorn ? ' on' : ''}`}
      title={name}
      aria-pressed={props.isWorn}
      name={name}
      art={appearance && <PetFigure {...{ appearance, stage }} accessory={id} size={76} calm late />}
      onClick={() => toggle(id)}
    >
      <NewItemTag kind="accessory" id={id} />
      {rarity !== 'comum' && <RarityTag rarity={rarity} />}
    </Tile>
  )
})
