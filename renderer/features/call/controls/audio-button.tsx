import { useCall } from '#core/call/store.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { callEngine } from '../door.ts'

const KINDS = {
  muted: {
    on: { icon: 'mic', title: 'Silenciar' },
    off: { icon: 'micOff', title: 'Ativar microfone' },
    toggle: callEngine.toggleMute,
  },
  deafened: {
    on: { icon: 'headphones', title: 'Desativar áudio' },
    off: { icon: 'headphonesOff', title: 'Ativar áudio' },
    toggle: callEngine.toggleDeafen,
  },
} as const

interface AudioButtonProps {
  /** What it switches: whether others hear the user, or the user hears them. */
  of: keyof typeof KINDS
  /** While the sound is on. */
  title?: string
  size?: number
}

export function AudioButton({ of, title, size }: AudioButtonProps) {
  const isOff = useCall((call) => call[of])
  const { on, off, toggle } = KINDS[of]
  return (
    <IconButton
      icon={isOff ? off.icon : on.icon}
      size={size}
      className={isOff ? 'off' : undefined}
      aria-pressed={isOff}
      // Whoever takes a wrong press back at once must not stay heard.
      label={isOff ? off.title : (title ?? on.title)}
      onClick={() => void toggle()}
    />
  )
}
