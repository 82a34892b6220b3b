/*
 * Gathers postures and one-shots in two tables, keyed by the names under which the layer's rules
 * know them.
 */
import { attack } from './actions/attack.ts'
import { death } from './actions/death.ts'
import { drink, eat } from './actions/feed.ts'
import { burst, hit } from './actions/flee.ts'
import { jump } from './actions/jump.ts'
import { lie, sit, sleep } from './actions/rest.ts'

export const SWIMMER_POSTURES = { sit, lie, sleep, death }

export const SWIMMER_ACTIONS = { burst, jump, eat, drink, attack, hit }
