import { useCall } from '#core/call/store.ts'
import { isInBrowser } from '#core/session/store.ts'
import { menuAbove } from '#core/ui/layers/open-menu.ts'
import { type ContextMenuItem, openModal, showToast } from '#core/ui/store.ts'
import { callEngine } from '../door.ts'
import {
  currentScreenQuality,
  rememberScreenQuality,
  SCREEN_QUALITY,
  type ScreenQuality,
} from '../screen/presets.ts'

/** Asks what to share, or changes it: with the program's own picker, in a browser with that of the system. */
export function requestScreenShare(): void {
  if (isInBrowser()) void callEngine.startScreenShare('', true)
  else openModal({ kind: 'screenShare' })
}

function chooseQuality(quality: ScreenQuality): void {
  rememberScreenQuality(quality)
  showToast(
    useCall.getState().screenOn
      ? 'Qualidade salva: vale a partir do próximo compartilhamento.'
      : `Qualidade da tela: ${SCREEN_QUALITY[quality].label}`,
  )
}

/** The menu beside the button that shares the screen. */
export function openScreenMenu(caret: Element): void {
  const isSharing = useCall.getState().screenOn
  const current = currentScreenQuality()
  const items: (ContextMenuItem | false)[] = [
    {
      label: isSharing ? 'Trocar tela ou janela…' : 'Escolher tela ou janela…',
      onClick: requestScreenShare,
    },
    isSharing && {
      label: 'Parar compartilhamento',
      danger: true,
      onClick: () => void callEngine.stopScreenShare(),
    },
    { separator: true },
    ...(Object.keys(SCREEN_QUALITY) as ScreenQuality[]).map((quality) => ({
      label: SCREEN_QUALITY[quality].label,
      checked: quality === current,
      onClick: () => chooseQuality(quality),
    })),
  ]
  menuAbove(
    caret,
    items.filter((item) => item !== false),
  )
}
