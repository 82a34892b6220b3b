import { api } from '../net/api.ts'
import { reportError } from '../ui/loading/report-error.ts'
import { openModal, showToast } from '../ui/store.ts'

// None of these changes a list: the server tells of the new relation, here as on the user's other devices.

export function removeFriend(userId: string, name: string): void {
  openModal({
    kind: 'confirm',
    title: `Remover ${name}`,
    body: `Tem certeza de que deseja remover ${name} dos seus amigos?`,
    confirmLabel: 'Remover amizade',
    danger: true,
    onConfirm: () => api.delete(`/relationships/friends/${userId}`),
  })
}

export function blockUser(userId: string, name: string): void {
  openModal({
    kind: 'confirm',
    title: `Bloquear ${name}`,
    body: 'Vocês não poderão trocar mensagens privadas nem pedidos de amizade, e a amizade será desfeita.',
    confirmLabel: 'Bloquear',
    danger: true,
    onConfirm: () => api.put(`/relationships/blocks/${userId}`),
  })
}

export const unblockUser = (userId: string): Promise<unknown> =>
  api.delete(`/relationships/blocks/${userId}`).catch(reportError)

export const acceptFriendRequest = (userId: string): Promise<unknown> =>
  api.post(`/relationships/requests/${userId}/accept`).catch(reportError)

/** Refuses a request, or takes the user's own one back. */
export const deleteFriendRequest = (userId: string): Promise<unknown> =>
  api.delete(`/relationships/requests/${userId}`).catch(reportError)

/** `target` is a user name or an id. Not every server says more than that it worked. */
export const requestFriendship = (target: string) => api.post('/relationships/requests', { target })

export async function sendFriendRequest(userId: string): Promise<void> {
  try {
    await requestFriendship(userId)
    showToast('Pedido de amizade enviado', 'success')
  } catch (error) {
    reportError(error)
  }
}
