import type { IconName } from '#core/ui/controls/icon.tsx'
import type { WordPower } from '#shared/call-games/word.ts'

export const POWER_ICONS: Record<WordPower, IconName> = {
  blur: 'eyeOff',
  shake: 'bolt',
  flip: 'flip',
  ink: 'palette',
  dark: 'moon',
  freeze: 'lock',
}
