import { attack } from './actions/attack.ts'
import { death } from './actions/death.ts'
import { drink, eat } from './actions/feed.ts'
import { hit } from './actions/hit.ts'
import { jump } from './actions/jump.ts'
import { lie, sleep } from './actions/lie.ts'
import { sit } from './actions/sit.ts'

// What every four-legged animal can do, but for what its species replaces. Species also run these within actions of
// their own, on records of their own: all state is on the record, and all tuning comes from its `tune`.

export const QUADRUPED_ACTIONS = { jump, attack, hit, eat, drink }

export const QUADRUPED_POSTURES = { sit, lie, sleep, death }
