import { type ComponentProps, type ComponentType, createElement, type ReactNode } from 'react'
import { UntilLoaded } from '#core/ui/loading/until-loaded.tsx'
import { classes } from '#core/ui/play/style.ts'
import type { AreaId } from '#shared/world/area-map.ts'
import { petAreas, type SceneProps } from '../../state/later-rooms.ts'
import { CavePostcardArt } from './cave-art.tsx'
import { FarmPostcardArt } from './farm-art.tsx'
import { VillagePostcardArt } from './village-art.tsx'
import './postcards.css'

interface Postcard {
  area: AreaId
  title: string
  sign: (petName: string) => string
  /** While the world loads. */
  waiting: string
  Art: ComponentType
  className?: string
}

interface PostcardFrameProps extends ComponentProps<'button'> {
  sign: string
}

/** A picture of a world, with its name on a sign. */
export const PostcardFrame = ({ sign, className, children, ...rest }: PostcardFrameProps) => (
  <button type="button" className={classes('fm-postcard', className)} {...rest}>
    {children}
    <span className="fm-postcard-sign">{sign}</span>
  </button>
)

/** A world that is a picture of itself in the home column, and opens in the panel. */
const postcard = ({ area, title, sign, waiting, Art, className }: Postcard): ComponentType<SceneProps> =>
  function Postcard(props) {
    const { pet, variant, onOpen } = props
    if (variant !== 'home') return <World area={area} waiting={waiting} {...props} />
    return (
      <PostcardFrame className={className} title={title} sign={sign(pet.name)} onClick={onOpen}>
        <Art />
      </PostcardFrame>
    )
  }

function World({ area, waiting, ...props }: SceneProps & { area: AreaId; waiting: ReactNode }) {
  const world = petAreas.get(area)
  return (
    <UntilLoaded fallback={<p className="lk3-fallback">{waiting}</p>}>
      {world && createElement(world.Screen, props)}
    </UntilLoaded>
  )
}

export const FarmPostcard = postcard({
  area: 'fazenda',
  title: 'Abrir a fazenda',
  sign: (petName) => `Fazenda de ${petName}`,
  waiting: 'Abrindo a porteira...',
  Art: FarmPostcardArt,
})

export const VillagePostcard = postcard({
  area: 'vila',
  title: 'Abrir a Vila da Colheita',
  sign: () => 'Vila da Colheita',
  waiting: 'Chegando na Vila...',
  Art: VillagePostcardArt,
})

export const CavePostcard = postcard({
  area: 'caverna',
  title: 'Abrir a caverna',
  sign: () => 'Caverna',
  waiting: 'Descendo a caverna...',
  Art: CavePostcardArt,
  className: 'cv-postcard',
})
