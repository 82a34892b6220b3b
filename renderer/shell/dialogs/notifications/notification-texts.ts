import { lineOf } from '#features/chat/index.ts'
import type { NotificationRecord, NotificationType } from '#shared/protocol/records.ts'

type Data = NotificationRecord['data']
type Text = (data: Data, name: string) => string

export const NOTIFICATION_TEXTS: Record<NotificationType, Text> = {
  friend_request: (_, name) => `${name} enviou um pedido de amizade`,
  friend_accept: (_, name) => `${name} aceitou seu pedido de amizade`,
  mention: ({ preview, serverId }, name) =>
    // The server may have cut a mention in two.
    `${name} mencionou você: ${lineOf({ content: preview?.replace(/<@\d*$/, '…'), serverId })}`,
  dm: (_, name) => `Nova mensagem de ${name}`,
  pet_trade: (_, name) => `${name} propôs uma troca para o seu mascote`,
  pet_love: ({ petName }, name) => `${petName ?? 'O mascote'}, de ${name} pediu o seu mascote em namoro!`,
  system: ({ text }) => text ?? 'Aviso do sistema',
}

/** A newer server may send types that are not known here. */
export const notificationText = ({ type, data }: NotificationRecord, name: string): string =>
  (NOTIFICATION_TEXTS[type] ?? NOTIFICATION_TEXTS.system)(data, name)

/** Whom it is about. */
export const personOf = ({ data }: NotificationRecord): string | undefined => data.userId ?? data.authorId
