import { signOut } from '#core/session/actions.ts'
import { leave } from '#core/ui/navigation/leaving.ts'

/** Signs out; asks first while messages are still on their way. */
export const leaveSession = (): Promise<void> => leave('Sair', () => signOut(), { signsOut: true })
