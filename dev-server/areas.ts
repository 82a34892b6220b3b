import activities from './activities/index.ts'
import battles from './battles/index.ts'
import calls from './calls/index.ts'
import casino from './casino/index.ts'
import chat from './chat/index.ts'
import type { Area } from './core/app.ts'
import { diagnostics } from './core/diagnostics.ts'
import games from './games/index.ts'
import party from './party/index.ts'
import people from './people/index.ts'
import pets from './pets/index.ts'
import servers from './servers/index.ts'
import songs from './songs/index.ts'
import wallet from './wallet/index.ts'
import worlds from './worlds/index.ts'

/** Each area registers its own calls and sets up its share of the demo, in this order. */
export const areas: Area[] = [
  diagnostics,
  people,
  servers,
  chat,
  calls,
  wallet,
  songs,
  activities,
  games,
  party,
  pets,
  battles,
  worlds,
  casino,
]
