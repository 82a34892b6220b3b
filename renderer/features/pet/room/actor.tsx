import type { ComponentProps } from 'react'
import { classes } from '#core/ui/play/style.ts'
import './actor.css'

interface PetActorSlotProps extends ComponentProps<'div'> {
  /** Of its middle, in percent of the frame's width. */
  x: number
  size: number
}

/** Where somebody stands in a scene. A `pet-actor-tag` inside names them. */
export function PetActorSlot({ x, size, className, style, ...rest }: PetActorSlotProps) {
  return (
    <div
      className={classes('pet-actor', className)}
      style={{ left: `${x}%`, width: size, marginLeft: -size / 2, ...style }}
      {...rest}
    />
  )
}
