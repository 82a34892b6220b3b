import { BusyButton, type BusyButtonProps } from './controls.tsx'
import { Icon, type IconName } from './icon.tsx'

interface IconButtonProps extends BusyButtonProps {
  icon: IconName
  size?: number
  /** What it does, in words; `title` where the hint says more. */
  label: string
  /** Lit while what it switches is on; told as pressed, unless it opens something and says so itself. */
  on?: boolean
}

export function IconButton({ icon, size, label, on, className, ...rest }: IconButtonProps) {
  return (
    <BusyButton
      // What is removed lets its neighbour move up, under the second half of a double click. One on a friend's picture
      // may end on the buttons of the call, and must not end that.
      quick={icon !== 'x' && icon !== 'trash' && icon !== 'hangup'}
      className={['icon-btn', className, on && 'on'].filter(Boolean).join(' ')}
      title={label}
      aria-label={label}
      aria-pressed={'aria-expanded' in rest ? undefined : on}
      {...rest}
    >
      <Icon name={icon} size={size} />
    </BusyButton>
  )
}
