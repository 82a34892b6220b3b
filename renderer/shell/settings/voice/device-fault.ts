import { errorText } from '#core/net/errors.ts'

// The browser gives its reasons in English.
const REASONS: Record<string, string> = {
  NotAllowedError: 'sem permissão',
  NotFoundError: 'nenhum dispositivo conectado',
  NotReadableError: 'em uso por outro aplicativo',
  OverconstrainedError: 'o dispositivo não aceitou a configuração pedida',
  TypeError: 'indisponível neste navegador',
}

/** Why a device can't be used, to stand after a colon. */
export const deviceFault = (error: unknown): string =>
  REASONS[(error as Error | undefined)?.name ?? ''] ?? errorText(error)
