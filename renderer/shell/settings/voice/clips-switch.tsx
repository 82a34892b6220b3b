import { useState } from 'react'
import { Toggle } from '#core/ui/controls/controls.tsx'
import { callEngine, clipsEnabled, clipsSupported } from '#features/call/index.ts'

export function ClipsSwitch() {
  const [enabled, setEnabled] = useState(clipsEnabled)
  const supported = clipsSupported()
  const change = (on: boolean) => {
    setEnabled(on)
    void callEngine.setClipsEnabled(on)
  }
  return (
    <Toggle
      checked={enabled && supported}
      disabled={!supported}
      onChange={change}
      label="Guardar o último minuto do Bramblo para clipes"
      description={
        supported
          ? 'Grava o que aparece no app (mascote, câmeras, tela) e o áudio da call, só na memória deste computador: nada vai para o servidor. Desligue se o PC for mais fraco. Dá para criar um atalho de clipe instantâneo em Atalhos.'
          : 'Este navegador não consegue gravar clipes. Use o app para Windows, o Chrome ou o Edge.'
      }
    />
  )
}
