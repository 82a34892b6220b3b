import { type ComponentProps, type ReactNode, useId } from 'react'
import { Tag } from '#core/ui/play/facts.tsx'
import { classes } from '#core/ui/play/style.ts'
import './item-row.css'

/** Side by side where there is room. */
export function ItemRows({ className, ...rest }: ComponentProps<'ul'>) {
  return <ul className={classes('item-rows', className)} {...rest} />
}

/** In place of a button: there is nothing left to do here. */
export const Done = ({ children }: { children: ReactNode }) => (
  <Tag tone="var(--toy-green)" icon="check">
    {children}
  </Tag>
)

interface ItemRowProps extends ComponentProps<'li'> {
  icon: ReactNode
  name: ReactNode
  /** Small, after the name. */
  detail?: ReactNode
  /** Buttons, or a badge. */
  end?: ReactNode
  /** What opens it, such as "Nível 12"; it takes the place of `end`. */
  lock?: ReactNode
  /** Paler than what can be used now. */
  dim?: boolean
  /** Just bought or made: it beats once. */
  flash?: boolean
}

/** Something of a catalogue. Its children stand under the name. */
export function ItemRow({
  icon,
  name,
  detail,
  end,
  lock,
  dim = Boolean(lock),
  flash,
  className,
  children,
  ...rest
}: ItemRowProps) {
  const title = useId()
  return (
    <li
      className={classes('item-row', className)}
      data-dim={dim || undefined}
      data-flash={flash || undefined}
      {...rest}
    >
      <span className="item-row-icon" aria-hidden>
        {icon}
      </span>
      <div className="item-row-text">
        <b id={title}>
          {name}
          {detail && (
            <>
              {' '}
              <small>{detail}</small>
            </>
          )}
        </b>
        {children}
      </div>
      {(lock || end) && (
        <div className="item-row-end" role="group" aria-labelledby={title}>
          {lock ? <Tag icon="lock">{lock}</Tag> : end}
        </div>
      )}
    </li>
  )
}
