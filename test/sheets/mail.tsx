import { MailArt } from '#art/mail/mail-art.tsx'
import { FOUND_ITEMS } from '#shared/pet/found-items.ts'

export default Object.fromEntries(
  FOUND_ITEMS.filter(({ id }) => id !== 'foto').map(({ id }) => [id, () => <MailArt id={id} />]),
)
