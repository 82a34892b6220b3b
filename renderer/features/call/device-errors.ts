import { errorText } from '#core/net/errors.ts'
import { showToast } from '#core/ui/store.ts'

type DeviceNoun = 'o microfone' | 'a câmera' | 'o dispositivo' | 'o compartilhamento de tela'

export function deviceErrorText(error: unknown, what: DeviceNoun): string {
  const name = error instanceof Error || error instanceof DOMException ? error.name : ''
  switch (name) {
    case 'NotAllowedError':
      return `Sem permissão para usar ${what}. Verifique Configurações do Windows › Privacidade.`
    case 'NotFoundError':
      return `Não encontramos ${what}. Confira se está conectado(a).`
    case 'NotReadableError':
    case 'AbortError':
      return what === 'o compartilhamento de tela'
        ? 'O Windows não liberou a imagem dessa janela ou tela. Tente compartilhar a tela inteira, ou desmarque o modo básico para usar o motor nativo.'
        : `Não foi possível abrir ${what}: provavelmente está em uso por outro aplicativo. Feche-o e tente de novo.`
    case 'OverconstrainedError':
      return `${what[0]!.toUpperCase()}${what.slice(1)} não aceitou a configuração pedida. Escolha outro dispositivo em Configurações › Voz e vídeo.`
  }
  const detail = [name, errorText(error)].filter((part) => part && part !== 'Error').join(': ')
  return `Falha ao usar ${what}${detail && ` (${detail})`}.`
}

/** The client only says that a device fell silent: it is gone, or another program has taken it. */
export async function lossOf({ deviceId }: MediaTrackSettings): Promise<DOMException> {
  const devices = await navigator.mediaDevices.enumerateDevices()
  const isThere = devices.some((device) => device.deviceId === deviceId)
  return new DOMException('', isThere ? 'NotReadableError' : 'NotFoundError')
}

/** Tells the user why a device could not be used. */
export function handleDeviceError(error: unknown, what: DeviceNoun): void {
  showToast(deviceErrorText(error, what), 'error')
}
