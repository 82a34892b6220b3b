import { type ComponentProps, type ReactNode, useId } from 'react'
import { KeyCap } from './pieces.tsx'
import { classes, cssVars } from './style.ts'
import './play.css'

export function ShopGrid({ className, ...rest }: ComponentProps<'ul'>) {
  return <ul className={classes('shop-grid', className)} {...rest} />
}

interface ItemCardProps extends ComponentProps<'li'> {
  art: ReactNode
  name: ReactNode
  /** On the picture's lower edge. With `rarity-tag` it shows the stars of the card's class, such as `r-epico`. */
  tag?: ReactNode
  /** The picture's ground, where no rarity gives one. */
  tone?: string
  /** Prices, as buttons. */
  foot?: ReactNode
  locked?: boolean
  /** Just bought: it beats once. */
  bought?: boolean
}

/** Its children, mostly a `<p>`, stand under the name. */
export function ItemCard({
  art,
  name,
  tag,
  tone,
  foot,
  locked,
  bought,
  className,
  children,
  ...rest
}: ItemCardProps) {
  const title = useId()
  return (
    <li
      className={classes('item-card', className)}
      style={cssVars({ tone })}
      data-locked={locked || undefined}
      data-bought={bought || undefined}
      {...rest}
    >
      <div className="item-art">
        {art}
        {tag}
      </div>
      <b id={title}>{name}</b>
      {children}
      {foot && (
        // A price alone doesn't say what it buys.
        <div className="item-foot" role="group" aria-labelledby={title}>
          {foot}
        </div>
      )}
    </li>
  )
}

interface ItemSlotProps extends ComponentProps<'button'> {
  /** The key that takes it. */
  shortcut?: ReactNode
  count?: ReactNode
  /** In the upper corner, such as a quality's star. */
  mark?: ReactNode
}

/** A place in a `hotbar` or `slot-grid`; in the hand with `aria-pressed`. It needs a mood around it. */
export function ItemSlot({ shortcut, count, mark, className, children, ...rest }: ItemSlotProps) {
  return (
    <button type="button" className={classes('item-slot', className)} {...rest}>
      {shortcut && <KeyCap>{shortcut}</KeyCap>}
      {children}
      {mark && <span className="item-mark">{mark}</span>}
      {Boolean(count) && <span className="item-count">{count}</span>}
    </button>
  )
}
