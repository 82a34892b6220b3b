import type { ComponentProps, ReactNode } from 'react'
import { Choices, Field, Slider, Toggle } from '#core/ui/controls/controls.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'

// What the overlay is set with, in the settings as over a game.

interface OverlaySwitchProps {
  checked: boolean
  onChange: (checked: boolean) => void
  label: string
  hint?: string
}

export const OverlaySwitch = ({ hint, ...toggle }: OverlaySwitchProps) => (
  <Toggle {...toggle} role="switch" description={hint} />
)

export const OverlaySlider = ({ label, ...slider }: ComponentProps<typeof Slider> & { label: string }) => (
  <Field label={label}>
    <Slider {...slider} />
  </Field>
)

interface OverlaySegmentedProps<T extends string> {
  label: string
  value: T
  options: readonly { v: T; label: string; icon: IconName }[]
  onChange: (value: T) => void
}

export function OverlaySegmented<T extends string>({ options, ...group }: OverlaySegmentedProps<T>) {
  const choices = options.map(({ v, label, icon }) => ({
    value: v,
    label,
    art: <Icon name={icon} size={15} />,
  }))
  return (
    <Field label={group.label}>
      <Choices {...group} choices={choices} />
    </Field>
  )
}

export const OverlayHint = ({ children }: { children: ReactNode }) => (
  <p className="small muted">
    <Icon name="info" size={14} /> {children}
  </p>
)
