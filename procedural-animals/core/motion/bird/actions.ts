/*
 * Gathers the bird's action definitions into two tables, one-shots and postures, whose keys are
 * the names by which `birdLayer` finds them.
 */
import { attack } from './actions/attack.ts'
import { death } from './actions/death.ts'
import { drink, eat } from './actions/feed.ts'
import { flap, glide, land, takeoff } from './actions/flight.ts'
import { hit } from './actions/hit.ts'
import { jump } from './actions/jump.ts'
import { lie, perch, sit, sleep } from './actions/rest.ts'

export const BIRD_ACTIONS = { jump, attack, hit, eat, drink, takeoff, land, glide, flap }

export const BIRD_POSTURES = { sit, lie, sleep, death, perch }
