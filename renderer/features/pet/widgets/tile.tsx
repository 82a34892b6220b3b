import type { ComponentProps, ReactNode } from 'react'
import type { BusyButtonProps } from '#core/ui/controls/controls.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { classes, cssVars } from '#core/ui/play/style.ts'
import './tile.css'

export function TileGrid({ className, ...rest }: ComponentProps<'div'>) {
  return <div className={classes('pet-tiles', className)} {...rest} />
}

interface TileProps extends Omit<BusyButtonProps, 'name'> {
  /** An icon or a drawing. */
  art: ReactNode
  name: ReactNode
  hint?: ReactNode
  /** The ground of its picture. */
  tone?: string
}

/** A large choice in a lobby: a game, a department, a way to care. Its children stand at its foot. */
export function Tile({ art, name, hint, tone, className, children, ...rest }: TileProps) {
  return (
    <Piece className={classes('pet-tile', className)} {...rest}>
      <span className="item-art" style={cssVars({ tone })}>
        {art}
      </span>
      <b>{name}</b>
      {hint && <small>{hint}</small>}
      {children && <span className="pet-tile-foot">{children}</span>}
    </Piece>
  )
}
