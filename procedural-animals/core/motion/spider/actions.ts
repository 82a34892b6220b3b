/*
 * Gathers the postures and the one-shot actions into two tables by name, which spiderLayer hands
 * to the action layer.
 */
import { attack } from './actions/attack.ts'
import { death } from './actions/death.ts'
import { drink, eat } from './actions/feed.ts'
import { hit } from './actions/hit.ts'
import { jump } from './actions/jump.ts'
import { lie, sit, sleep } from './actions/rest.ts'

export const SPIDER_POSTURES = { sit, lie, sleep, death }

export const SPIDER_ACTIONS = { jump, attack, hit, eat, drink }
