import { BusyButton, type BusyButtonProps } from './controls.tsx'
import { Icon, type IconName } from './icon.tsx'

interface IconButtonProps extends BusyButtonProps {
  icon: IconName
  size?: number
  /** What it does, in words; `title` where the hint says more. */
  label: string
}

export function IconButton({ icon, size, label, className, ...rest }: IconButtonProps) {
  return (
    <BusyButton
      className={className ? `icon-btn ${className}` : 'icon-btn'}
      title={label}
      aria-label={label}
      {...rest}
    >
      <Icon name={icon} size={size} />
    </BusyButton>
  )
}
