import type { ComponentProps, ReactNode } from 'react'
import { Icon, type IconName } from '../controls/icon.tsx'
import { takeKeyboard } from '../layers/keyboard.ts'
import type { Mood } from './mood.ts'
import { useGameShown } from './playing.ts'
import { classes } from './style.ts'
import './play.css'

interface StageProps extends Omit<ComponentProps<'section'>, 'ref'> {
  /** None inside a dialog that has its own. */
  mood?: Mood
  /** Stops every animation inside. */
  calm?: boolean
}

/** Fills its parent. What stands in it asks `@container stage (height < 480px)` for its small form. */
export function Stage({ mood, calm, className, ...rest }: StageProps) {
  useGameShown('call')
  return (
    <section
      ref={takeKeyboard}
      tabIndex={-1}
      className={classes('play-stage', className)}
      data-play={mood}
      data-calm={calm || undefined}
      {...rest}
    />
  )
}

interface StageHeadProps {
  icon?: IconName
  logo: ReactNode
  /** Chips beside the logo. */
  children?: ReactNode
  /** Clock, wallet and buttons. */
  end?: ReactNode
  /** Over a picture: no band. */
  floating?: boolean
}

export function StageHead({ icon, logo, children, end, floating }: StageHeadProps) {
  return (
    <header className="play-head" data-floating={floating || undefined}>
      <h2 className="play-logo">
        {icon && <Icon name={icon} size={22} />}
        {logo}
      </h2>
      {children}
      <div className="play-head-end">{end}</div>
    </header>
  )
}

export function StageBody({ className, ...rest }: ComponentProps<'div'>) {
  return <div className={classes('play-body', className)} {...rest} />
}

interface TitleProps {
  icon?: IconName
  /** Small, after the title. */
  note?: ReactNode
  children: ReactNode
}

export function PanelTitle({ icon, note, children }: TitleProps) {
  return (
    <h3 className="play-title">
      {icon && <Icon name={icon} />}
      {children}
      {note && <small>{note}</small>}
    </h3>
  )
}

interface PanelProps extends Omit<ComponentProps<'div'>, 'title'>, Omit<TitleProps, 'children'> {
  title?: ReactNode
}

export function Panel({ title, icon, note, className, children, ...rest }: PanelProps) {
  return (
    <div className={classes('play-panel', className)} {...rest}>
      {title && <PanelTitle {...{ icon, note }}>{title}</PanelTitle>}
      {children}
    </div>
  )
}

/** Pause, reveal, result: one panel over the stage, whose head stays in reach. */
export function Cover(props: PanelProps) {
  return (
    <div className="play-cover">
      <Panel {...props} />
    </div>
  )
}
