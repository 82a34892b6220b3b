import type { QuadOneShotDefinition, QuadPostureDefinition } from './hooks.ts'

/** What every four-legged animal can do, but for what its species replaces. */
export const QUADRUPED_ACTIONS: Readonly<Record<string, QuadOneShotDefinition>> = {}

export const QUADRUPED_POSTURES: Readonly<Record<string, QuadPostureDefinition>> = {}
