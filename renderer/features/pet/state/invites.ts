interface Invite {
  id: string
  expiresAt: string
}

interface Inviting<T> {
  getState: () => { invites: readonly T[] }
  setState: (change: { invites: readonly T[] }) => void
}

/** Takes a challenge out, and gives it back for the case that its answer is lost. */
export function takeInvite<T extends Invite>(store: Inviting<T>, id: string): T | undefined {
  const { invites } = store.getState()
  store.setState({ invites: invites.filter((other) => other.id !== id) })
  return invites.find((invite) => invite.id === id)
}

/** The one that runs out first comes first, and alone is shown: the others' senders wait as well. News may come twice. */
export function putInvite<T extends Invite>(store: Inviting<T>, invite: T): void {
  takeInvite(store, invite.id)
  const invites = [...store.getState().invites, invite]
  store.setState({
    invites: invites.toSorted((one, other) => Date.parse(one.expiresAt) - Date.parse(other.expiresAt)),
  })
}
