import { useState } from 'react'
import { Toggle } from '#core/ui/controls/controls.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { callEngine, clipsEnabled, clipsSupported } from '#features/call/index.ts'

export function ClipsSwitch() {
  const [enabled, setEnabled] = useState(clipsEnabled)
  const supported = clipsSupported()
  async function change(on: boolean): Promise<void> {
    setEnabled(on)
    try {
      await callEngine.setClipsEnabled(on)
    } catch (error) {
      setEnabled(clipsEnabled())
      reportError(error)
    }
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
