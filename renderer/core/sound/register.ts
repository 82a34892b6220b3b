/*
 * Leaves preloading the cues to an idle moment after `onReady` calls.
 */
import { onReady } from '../session/steps.ts'
import { preloadCues } from './play-cue.ts'

onReady(() => requestIdleCallback(preloadCues))
