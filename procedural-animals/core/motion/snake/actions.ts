/*
 * Gathers one-shots and postures into two tables, keyed by the names that the action rules use.
 */
import { jump, strike } from './actions/attack.ts'
import { death } from './actions/death.ts'
import { drink, eat } from './actions/feed.ts'
import { hit } from './actions/hit.ts'
import { coil, lie, sit, sleep } from './actions/rest.ts'

export const SNAKE_ACTIONS = { strike, jump, eat, drink, hit }
export const SNAKE_POSTURES = { coil, sleep, sit, lie, death }
