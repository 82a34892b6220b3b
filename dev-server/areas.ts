import { accounts } from './accounts.ts'
import { activities } from './activities.ts'
import { admin } from './admin.ts'
import type { Area } from './app.ts'
import { attachments } from './attachments.ts'
import { channels } from './channels.ts'
import { closingAccounts } from './closing-accounts.ts'
import { diagnostics } from './diagnostics.ts'
import { embeds } from './embeds.ts'
import { gifs } from './gifs.ts'
import { invites } from './invites.ts'
import { members } from './members.ts'
import { memories } from './memories.ts'
import { messages } from './messages.ts'
import { music } from './music.ts'
import { notifications } from './notifications.ts'
import { pets } from './pets.ts'
import { polls } from './polls.ts'
import { reactions } from './reactions.ts'
import { relationships } from './relationships.ts'
import { roles } from './roles.ts'
import { rolls } from './rolls.ts'
import { search } from './search.ts'
import { servers } from './servers.ts'
import { stickers } from './stickers.ts'
import { voice } from './voice.ts'

/** Each area registers its own calls. */
export const areas: Area[] = [
  accounts,
  closingAccounts,
  relationships,
  servers,
  channels,
  roles,
  members,
  invites,
  messages,
  reactions,
  polls,
  rolls,
  embeds,
  attachments,
  stickers,
  gifs,
  search,
  notifications,
  voice,
  music,
  activities,
  pets,
  memories,
  diagnostics,
  admin,
]
