/*
 * Groups cue names into read-only sets, so that sound code can ask with `has` whether a cue gets a
 * certain treatment. compileCue uses five of them: outside ELASTIC_CUES a cue that doesn't loop
 * keeps 0.36 of the pack's elasticity, while outside the paper, brush, wood and chime sets that
 * layer is 0. The sets overlap freely: 'purchase' is in seven of them, 'hover' only in MICRO_CUES.
 * The looping cues are in none. Since setOf takes CueName, a misspelt name fails the type check,
 * but a new cue belongs to no set until it is added by hand.
 */
import type { CueName } from './cues.ts'

// Which cues a pack treats in a way of its own.
const setOf = (...names: CueName[]): ReadonlySet<CueName> => new Set(names)

// oxfmt-ignore
export const TACTILE_CUES = setOf(
  'press', 'release', 'double-click', 'long-press', 'select', 'deselect', 'toggle-on', 'toggle-off', 'check',
  'uncheck', 'delete', 'cancel', 'copy', 'paste', 'open', 'close', 'drag-start', 'drop', 'snap', 'reorder', 'play',
  'pause', 'seek', 'skip-next', 'skip-previous', 'lock', 'unlock', 'add-to-cart', 'remove-from-cart', 'checkout',
  'purchase',
)
// oxfmt-ignore
export const RESOLVE_CUES = setOf(
  'success', 'complete', 'checkpoint', 'reward', 'level-up', 'achievement', 'bonus',
)
/**
 * Spreads TACTILE_CUES, so it must stand below that set: a `const` can't be read before its own
 * line has run. A cue added to or taken from TACTILE_CUES changes here as well, while the four
 * names written out belong to this set without counting as tactile. To give a cue the click alone,
 * add it here and not there.
 */
export const CLICK_CUES = setOf(...TACTILE_CUES, 'invalid-drop', 'blocked', 'stop', 'progress-step')
// oxfmt-ignore
export const UNDERTONE_CUES = setOf(
  'press', 'release', 'long-press', 'delete', 'paste', 'drag-start', 'drop', 'reorder', 'invalid-drop', 'send',
  'receive', 'notification', 'success', 'error', 'warning', 'blocked', 'start', 'stop', 'complete', 'connect',
  'disconnect', 'lock', 'reward', 'level-up', 'achievement', 'bonus', 'purchase', 'refund',
)
// oxfmt-ignore
export const SHIMMER_CUES = setOf(
  'copy', 'open', 'expand', 'send', 'receive', 'notification', 'mention', 'reaction', 'success', 'info', 'complete',
  'checkpoint', 'connect', 'unlock', 'wake', 'reward', 'level-up', 'achievement', 'streak', 'badge', 'bonus',
  'checkout', 'purchase', 'coupon',
)
// oxfmt-ignore
export const BOOM_CUES = setOf(
  'long-press', 'delete', 'cancel', 'drop', 'invalid-drop', 'send', 'receive', 'success', 'error', 'warning',
  'blocked', 'start', 'stop', 'complete', 'connect', 'disconnect', 'lock', 'sleep', 'reward', 'level-up',
  'achievement', 'badge', 'bonus', 'purchase', 'refund',
)
// oxfmt-ignore
export const ELASTIC_CUES = setOf(
  'press', 'release', 'double-click', 'long-press', 'toggle-on', 'toggle-off', 'check', 'uncheck', 'drag-start',
  'drop', 'snap', 'reorder', 'invalid-drop', 'reaction', 'success', 'blocked', 'retry', 'play', 'pause', 'lock',
  'unlock', 'reward', 'level-up', 'achievement', 'streak', 'badge', 'bonus', 'add-to-cart', 'remove-from-cart',
  'purchase',
)
// oxfmt-ignore
export const PAPER_CUES = setOf(
  'copy', 'paste', 'open', 'close', 'expand', 'collapse', 'drag-start', 'drop', 'swipe', 'reorder', 'send', 'receive',
  'add-to-cart', 'remove-from-cart', 'checkout', 'refund',
)
// oxfmt-ignore
export const BRUSH_CUES = setOf(
  'undo', 'redo', 'back', 'forward', 'swipe', 'send', 'receive', 'wake', 'sleep',
)
// oxfmt-ignore
export const WOOD_CUES = setOf(
  'press', 'release', 'double-click', 'long-press', 'select', 'deselect', 'toggle-on', 'toggle-off', 'check',
  'uncheck', 'delete', 'paste', 'drop', 'snap', 'invalid-drop', 'notification', 'mention', 'success', 'error',
  'warning', 'blocked', 'retry', 'checkpoint', 'connect', 'disconnect', 'lock', 'unlock', 'reward', 'badge',
  'add-to-cart', 'remove-from-cart', 'checkout', 'purchase',
)
// oxfmt-ignore
export const CHIME_CUES = setOf(
  'send', 'receive', 'notification', 'mention', 'reaction', 'success', 'error', 'warning', 'info', 'retry',
  'complete', 'checkpoint', 'connect', 'disconnect', 'wake', 'reward', 'level-up', 'achievement', 'streak', 'badge',
  'bonus', 'checkout', 'purchase', 'coupon', 'refund',
)
// oxfmt-ignore
export const MICRO_CUES = setOf(
  'hover', 'press', 'release', 'double-click', 'focus', 'select', 'deselect', 'toggle-on', 'toggle-off', 'check',
  'uncheck', 'snap', 'typing', 'progress-step', 'seek', 'volume-change',
)
