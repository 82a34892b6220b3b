// What can sound: each cue is a short melody, which any pack of packs.ts can play.

/** Start and length in seconds, the offset from the cue's base pitch in semitones; then, where set, the
 * semitones that the pitch slides by until the end, and the gain. */
type NoteRow = readonly [at: number, semitone: number, length: number, glide?: number, gain?: number]

/**
 * A cue as it is written in the table below. Fields with a question mark get their defaults in
 * cueOf, which turns each row into a Cue. The table uses `satisfies` with this type instead of
 * being declared as it: rows are checked all the same, but the table keeps its literal keys, from
 * which CueName is derived.
 */
interface CueRow {
  /**
   * Seconds before the pack's time scale. For a cue that doesn't loop it is a minimum: timing in
   * compile.ts stretches it when the last note would end less than 0.02 s before the end. With its
   * note left as written, typing in mechanical has 0.045 * 0.72 = 0.0324 s, but its note needs
   * 0.0173 + 0.02, so it gets 0.0373 s. For a loop it is the length of one round, and nothing
   * stretches it: the notes have to end within it.
   */
  duration: number
  /**
   * A MIDI note number, to which each note adds its own semitones. Press has 66, which is about
   * 370 Hz in a pack with pitch 1.
   */
  baseMidi: number
  /**
   * In the order of their starts, the first at 0. Notes may overlap: the second one of success
   * starts at 0.16 s while the first sounds until 0.3 s.
   */
  notes: readonly NoteRow[]
  /**
   * Left out, it counts as 0, yet a pack with noise of its own still adds a trace. For swipe in
   * mechanical, compileCue gets 0.3 * (0.55 + 0.24) + 0.24 * 0.025 = 0.243; it never goes beyond
   * 0.42, and zen drops the noise altogether.
   */
  noise?: number
  /**
   * Left out, it counts as 0, which doesn't silence the click, since the pack adds 0.45 of its
   * own. A cue without it still gets 0.45 * 0.72 = 0.324 in mechanical.
   */
  transient?: number
  /**
   * Left out, the sound starts in the middle.
   */
  panFrom?: number
  /**
   * Left out, it equals panFrom, so that a row with panFrom alone stays on that side instead of
   * moving to the middle.
   */
  panTo?: number
  /**
   * This flag makes a cue a loop, not its place under `loops` in the table. It keeps the pack from
   * scaling the times, and it lowers the click, the FM depth and the elasticity in compileCue.
   */
  loop?: boolean
  /**
   * Every row has to state it, as there is no default. It reaches the compiled cue unchanged,
   * whatever the pack. The rows go from 0.065 for typing, which comes with every letter, to 0.26
   * for achievement.
   */
  defaultVolume: number
  description: string
}

// oxfmt-ignore
const CUES = {
  input: {
    hover: { duration: 0.12, baseMidi: 78, notes: [[0, 0, 0.09]], noise: 0.04, defaultVolume: 0.12,
      description: 'The pointer rests on something that can be pressed.' },
    press: { duration: 0.15, baseMidi: 66, notes: [[0, 0, 0.1, -3]], transient: 0.7, defaultVolume: 0.19,
      description: 'A button goes down.' },
    release: { duration: 0.14, baseMidi: 69, notes: [[0, 0, 0.09, 2]], transient: 0.45, defaultVolume: 0.16,
      description: 'A button comes back up.' },
    'double-click': { duration: 0.22, baseMidi: 70, notes: [[0, 0, 0.06], [0.09, 2, 0.09]], transient: 0.65, defaultVolume: 0.18,
      description: 'Something is opened by two quick presses.' },
    focus: { duration: 0.14, baseMidi: 76, notes: [[0, 0, 0.1, 1]], noise: 0.03, defaultVolume: 0.11,
      description: 'A field receives the keyboard.' },
    'long-press': { duration: 0.42, baseMidi: 60, notes: [[0, 0, 0.26, 4], [0.25, 7, 0.13, 0, 0.6]], transient: 0.5, defaultVolume: 0.19,
      description: 'A press was held long enough to count.' },
  },
  selection: {
    select: { duration: 0.28, baseMidi: 70, notes: [[0, 0, 0.12], [0.09, 7, 0.16]], defaultVolume: 0.2,
      description: 'An item joins the selection.' },
    deselect: { duration: 0.25, baseMidi: 70, notes: [[0, 4, 0.09], [0.075, -2, 0.15]], defaultVolume: 0.17,
      description: 'An item leaves the selection.' },
    'toggle-on': { duration: 0.3, baseMidi: 67, notes: [[0, -3, 0.065, -1], [0.065, 9, 0.2]], transient: 0.3, defaultVolume: 0.2,
      description: 'A switch is turned on.' },
    'toggle-off': { duration: 0.29, baseMidi: 67, notes: [[0, 9, 0.065], [0.07, -3, 0.18, -1]], transient: 0.28, defaultVolume: 0.18,
      description: 'A switch is turned off.' },
    check: { duration: 0.24, baseMidi: 72, notes: [[0, 0, 0.07], [0.065, 5, 0.14]], transient: 0.4, defaultVolume: 0.19,
      description: 'A box is ticked.' },
    uncheck: { duration: 0.22, baseMidi: 72, notes: [[0, 3, 0.07], [0.065, -2, 0.12]], transient: 0.34, defaultVolume: 0.16,
      description: 'A tick is taken away.' },
  },
  editing: {
    delete: { duration: 0.38, baseMidi: 60, notes: [[0, 3, 0.12, -2], [0.1, -5, 0.22, -4]], noise: 0.14, transient: 0.4, defaultVolume: 0.2,
      description: 'Something is removed for good.' },
    cancel: { duration: 0.32, baseMidi: 64, notes: [[0, 2, 0.11], [0.1, -3, 0.18, -2]], noise: 0.05, defaultVolume: 0.17,
      description: 'An action is given up.' },
    undo: { duration: 0.34, baseMidi: 67, notes: [[0, 5, 0.12, -3], [0.11, 0, 0.18]], noise: 0.06, panFrom: 0.3, panTo: -0.3, defaultVolume: 0.17,
      description: 'The last change is taken back.' },
    redo: { duration: 0.34, baseMidi: 67, notes: [[0, 0, 0.12, 3], [0.11, 5, 0.18]], noise: 0.06, panFrom: -0.3, panTo: 0.3, defaultVolume: 0.17,
      description: 'A change that was taken back is made again.' },
    copy: { duration: 0.26, baseMidi: 72, notes: [[0, 0, 0.08], [0.085, 0, 0.12, 0, 0.6]], noise: 0.08, transient: 0.3, panFrom: -0.2, panTo: 0.2, defaultVolume: 0.17,
      description: 'Something is put on the clipboard.' },
    paste: { duration: 0.28, baseMidi: 67, notes: [[0, 5, 0.08], [0.075, 0, 0.16]], noise: 0.08, transient: 0.45, defaultVolume: 0.18,
      description: 'The clipboard is put into place.' },
  },
  navigation: {
    open: { duration: 0.37, baseMidi: 64, notes: [[0, -2, 0.28, 9], [0.18, 12, 0.11, 0, 0.3]], noise: 0.05, defaultVolume: 0.18,
      description: 'A window or panel opens.' },
    close: { duration: 0.34, baseMidi: 64, notes: [[0, 7, 0.26, -9], [0.17, -5, 0.12, 0, 0.3]], noise: 0.05, defaultVolume: 0.17,
      description: 'A window or panel closes.' },
    back: { duration: 0.28, baseMidi: 66, notes: [[0, 4, 0.1], [0.085, -1, 0.16, -1]], noise: 0.05, panFrom: 0.25, panTo: -0.35, defaultVolume: 0.16,
      description: 'The view returns to where it was before.' },
    forward: { duration: 0.28, baseMidi: 66, notes: [[0, -1, 0.1], [0.085, 4, 0.16, 1]], noise: 0.05, panFrom: -0.25, panTo: 0.35, defaultVolume: 0.16,
      description: 'The view goes on to the next place.' },
    expand: { duration: 0.32, baseMidi: 65, notes: [[0, 0, 0.22, 7], [0.15, 7, 0.13, 0, 0.4]], noise: 0.06, panFrom: 0, panTo: 0.25, defaultVolume: 0.16,
      description: 'A folded section unfolds.' },
    collapse: { duration: 0.3, baseMidi: 65, notes: [[0, 7, 0.22, -7], [0.15, 0, 0.11, 0, 0.4]], noise: 0.06, panFrom: 0.25, panTo: 0, defaultVolume: 0.15,
      description: 'A section folds up.' },
  },
  movement: {
    'drag-start': { duration: 0.22, baseMidi: 65, notes: [[0, 0, 0.16, 4]], noise: 0.08, transient: 0.4, defaultVolume: 0.16,
      description: 'An item is picked up.' },
    drop: { duration: 0.26, baseMidi: 60, notes: [[0, 4, 0.08, -4], [0.055, -3, 0.16, -2]], noise: 0.06, transient: 0.7, defaultVolume: 0.19,
      description: 'A dragged item is put down.' },
    snap: { duration: 0.16, baseMidi: 73, notes: [[0, 0, 0.1], [0.045, 12, 0.08, 0, 0.45]], transient: 0.75, defaultVolume: 0.2,
      description: 'Something locks into its place.' },
    swipe: { duration: 0.3, baseMidi: 68, notes: [[0, -3, 0.24, 8, 0.6]], noise: 0.3, panFrom: -0.6, panTo: 0.6, defaultVolume: 0.15,
      description: 'A page or card is brushed aside.' },
    reorder: { duration: 0.28, baseMidi: 68, notes: [[0, 0, 0.08], [0.07, 3, 0.08], [0.14, 0, 0.11]], transient: 0.4, defaultVolume: 0.17,
      description: 'An item of a list takes another place.' },
    'invalid-drop': { duration: 0.36, baseMidi: 58, notes: [[0, 2, 0.12, -1], [0.14, -1, 0.18, -2]], noise: 0.1, transient: 0.5, defaultVolume: 0.19,
      description: 'A dragged item cannot stay where it was let go.' },
  },
  communication: {
    send: { duration: 0.36, baseMidi: 69, notes: [[0, -3, 0.2, 7], [0.16, 7, 0.16, 2, 0.6]], noise: 0.12, panFrom: -0.1, panTo: 0.45, defaultVolume: 0.19,
      description: 'A message leaves.' },
    receive: { duration: 0.47, baseMidi: 72, notes: [[0, 12, 0.12, 0, 0.42], [0.11, 4, 0.2, -2], [0.25, 0, 0.17, 0, 0.62]], noise: 0.06, panFrom: 0.45, panTo: 0, defaultVolume: 0.2,
      description: 'A message arrives.' },
    notification: { duration: 0.58, baseMidi: 72, notes: [[0, 0, 0.26], [0.19, 5, 0.3]], defaultVolume: 0.2,
      description: 'Something wants attention.' },
    mention: { duration: 0.64, baseMidi: 74, notes: [[0, 0, 0.18], [0.16, 4, 0.18], [0.32, 9, 0.25]], defaultVolume: 0.22,
      description: 'Someone speaks to the user by name.' },
    typing: { duration: 0.045, baseMidi: 73, notes: [[0, 0, 0.024, -1]], noise: 0.025, transient: 0.18, defaultVolume: 0.065,
      description: 'A letter is typed.' },
    reaction: { duration: 0.26, baseMidi: 74, notes: [[0, 0, 0.08, 3], [0.08, 7, 0.15]], transient: 0.2, defaultVolume: 0.18,
      description: 'Someone reacts to a message.' },
  },
  feedback: {
    success: { duration: 0.72, baseMidi: 67, notes: [[0, 0, 0.3], [0.16, 4, 0.32], [0.33, 7, 0.33]], defaultVolume: 0.23,
      description: 'An action worked.' },
    error: { duration: 0.62, baseMidi: 62, notes: [[0, 6, 0.28], [0.22, 0, 0.32, -2]], noise: 0.1, defaultVolume: 0.22,
      description: 'An action failed.' },
    warning: { duration: 0.68, baseMidi: 65, notes: [[0, 0, 0.22], [0.28, 0, 0.3]], transient: 0.2, defaultVolume: 0.22,
      description: 'Something may go wrong.' },
    info: { duration: 0.46, baseMidi: 70, notes: [[0, 0, 0.18], [0.2, 5, 0.18, 0, 0.58]], defaultVolume: 0.16,
      description: 'There is something to know.' },
    blocked: { duration: 0.36, baseMidi: 57, notes: [[0, 0, 0.12, -1], [0.14, 0, 0.17, -1]], noise: 0.08, transient: 0.55, defaultVolume: 0.2,
      description: 'An action is not allowed.' },
    retry: { duration: 0.4, baseMidi: 66, notes: [[0, 0, 0.11], [0.12, -2, 0.11], [0.24, 3, 0.14]], defaultVolume: 0.17,
      description: 'A failed action is tried once more.' },
  },
  progress: {
    start: { duration: 0.46, baseMidi: 60, notes: [[0, -5, 0.12, 0, 0.48], [0.1, 0, 0.18], [0.24, 7, 0.18]], noise: 0.04, defaultVolume: 0.19,
      description: 'Something begins.' },
    stop: { duration: 0.4, baseMidi: 60, notes: [[0, 7, 0.14], [0.13, 0, 0.23, -3]], noise: 0.05, transient: 0.35, defaultVolume: 0.18,
      description: 'Something is brought to a halt.' },
    'progress-step': { duration: 0.16, baseMidi: 72, notes: [[0, 0, 0.11, 1]], transient: 0.3, defaultVolume: 0.13,
      description: 'One step of several is done.' },
    complete: { duration: 0.8, baseMidi: 65, notes: [[0, 0, 0.22], [0.22, 7, 0.25], [0.46, 12, 0.27]], defaultVolume: 0.24,
      description: 'Everything is done.' },
    queued: { duration: 0.3, baseMidi: 67, notes: [[0, 0, 0.11], [0.12, 2, 0.14, 0, 0.65]], noise: 0.03, defaultVolume: 0.15,
      description: 'Something waits for its turn.' },
    checkpoint: { duration: 0.54, baseMidi: 67, notes: [[0, 0, 0.16], [0.14, 5, 0.16], [0.28, 9, 0.22]], defaultVolume: 0.2,
      description: 'An important step is reached and kept.' },
  },
  loops: {
    loading: { duration: 1.2, baseMidi: 72, notes: [[0, 0, 0.16], [0.3, 5, 0.16], [0.6, 2, 0.16], [0.9, 7, 0.16]], loop: true, defaultVolume: 0.1,
      description: 'Content is on its way.' },
    processing: { duration: 1, baseMidi: 60, notes: [[0, 0, 0.14], [0.25, 3, 0.14, 0, 0.7], [0.5, 0, 0.14], [0.75, -2, 0.14, 0, 0.7]], noise: 0.03, loop: true, defaultVolume: 0.09,
      description: 'The program is working on something.' },
    recording: { duration: 1.6, baseMidi: 69, notes: [[0, 0, 0.2], [0.8, 0, 0.12, 0, 0.45]], loop: true, defaultVolume: 0.08,
      description: 'Sound or picture is being recorded.' },
    connecting: { duration: 1.4, baseMidi: 64, notes: [[0, 0, 0.2], [0.35, 7, 0.2], [0.7, 12, 0.24, 0, 0.6]], panFrom: -0.35, panTo: 0.35, loop: true, defaultVolume: 0.1,
      description: 'A connection is being made.' },
    scanning: { duration: 1.5, baseMidi: 67, notes: [[0, -5, 0.6, 12, 0.6], [0.75, 7, 0.6, -12, 0.6]], noise: 0.06, panFrom: -0.6, panTo: 0.6, loop: true, defaultVolume: 0.08,
      description: 'Something is being searched through.' },
    streaming: { duration: 1.3, baseMidi: 70, notes: [[0, 0, 0.18, 2], [0.325, 4, 0.18, 0, 0.6], [0.65, 7, 0.18, -2], [0.975, 4, 0.18, 0, 0.6]], noise: 0.04, panFrom: -0.25, panTo: 0.25, loop: true, defaultVolume: 0.08,
      description: 'Data keeps flowing.' },
  },
  media: {
    play: { duration: 0.3, baseMidi: 65, notes: [[0, 0, 0.1], [0.09, 7, 0.18]], transient: 0.35, defaultVolume: 0.18,
      description: 'Playback begins.' },
    pause: { duration: 0.28, baseMidi: 65, notes: [[0, 5, 0.09], [0.1, 5, 0.14, -2, 0.7]], transient: 0.35, defaultVolume: 0.17,
      description: 'Playback rests.' },
    seek: { duration: 0.18, baseMidi: 72, notes: [[0, 0, 0.13, 4]], noise: 0.08, transient: 0.2, panFrom: -0.25, panTo: 0.25, defaultVolume: 0.13,
      description: 'Playback jumps to another time.' },
    'volume-change': { duration: 0.13, baseMidi: 71, notes: [[0, 0, 0.09]], transient: 0.15, defaultVolume: 0.13,
      description: 'The volume moves by a step.' },
    'skip-next': { duration: 0.27, baseMidi: 69, notes: [[0, 0, 0.08], [0.075, 5, 0.15, 2]], transient: 0.3, panFrom: -0.2, panTo: 0.45, defaultVolume: 0.17,
      description: 'The next piece is played.' },
    'skip-previous': { duration: 0.27, baseMidi: 69, notes: [[0, 5, 0.08], [0.075, 0, 0.15, -2]], transient: 0.3, panFrom: 0.2, panTo: -0.45, defaultVolume: 0.17,
      description: 'The piece before is played.' },
  },
  system: {
    connect: { duration: 0.62, baseMidi: 64, notes: [[0, 0, 0.22], [0.18, 5, 0.23], [0.37, 12, 0.18, 0, 0.55]], defaultVolume: 0.2,
      description: 'A connection stands.' },
    disconnect: { duration: 0.58, baseMidi: 64, notes: [[0, 12, 0.21], [0.18, 5, 0.22], [0.34, 0, 0.18, 0, 0.6]], noise: 0.06, defaultVolume: 0.19,
      description: 'A connection ends.' },
    lock: { duration: 0.32, baseMidi: 59, notes: [[0, 5, 0.07], [0.08, -2, 0.18, -2]], transient: 0.75, defaultVolume: 0.19,
      description: 'Something is locked.' },
    unlock: { duration: 0.36, baseMidi: 62, notes: [[0, -2, 0.07], [0.08, 5, 0.12], [0.17, 10, 0.15, 0, 0.6]], transient: 0.6, defaultVolume: 0.19,
      description: 'Something is unlocked.' },
    wake: { duration: 0.46, baseMidi: 61, notes: [[0, -5, 0.31, 9], [0.24, 7, 0.16, 0, 0.45]], noise: 0.06, defaultVolume: 0.17,
      description: 'Something comes to life.' },
    sleep: { duration: 0.6, baseMidi: 55, notes: [[0, 12, 0.26, -5], [0.22, 5, 0.34, -7, 0.7]], noise: 0.06, defaultVolume: 0.16,
      description: 'Something goes to rest.' },
  },
  reward: {
    reward: { duration: 0.78, baseMidi: 67, notes: [[0, 0, 0.2], [0.14, 7, 0.22], [0.3, 12, 0.36]], defaultVolume: 0.24,
      description: 'The user receives something.' },
    'level-up': { duration: 0.92, baseMidi: 64, notes: [[0, 0, 0.24], [0.17, 4, 0.25], [0.34, 7, 0.26], [0.51, 12, 0.32]], defaultVolume: 0.25,
      description: 'The user reaches the next level.' },
    achievement: { duration: 1.15, baseMidi: 62, notes: [[0, 0, 0.22], [0.16, 5, 0.22], [0.32, 9, 0.24], [0.48, 12, 0.28], [0.7, 17, 0.4, 0, 0.8]], defaultVolume: 0.26,
      description: 'The user has achieved something rare.' },
    streak: { duration: 0.56, baseMidi: 69, notes: [[0, 0, 0.11], [0.11, 2, 0.11], [0.22, 4, 0.11], [0.33, 9, 0.2]], defaultVolume: 0.21,
      description: 'Another success in a row.' },
    badge: { duration: 0.66, baseMidi: 69, notes: [[0, 0, 0.16], [0.13, 9, 0.22], [0.3, 7, 0.3, 0, 0.7]], transient: 0.2, defaultVolume: 0.22,
      description: 'The user may wear a new badge.' },
    bonus: { duration: 0.7, baseMidi: 70, notes: [[0, 0, 0.12], [0.1, 4, 0.12], [0.2, 7, 0.14], [0.32, 14, 0.32, 0, 0.75]], defaultVolume: 0.23,
      description: 'Something extra comes on top.' },
  },
  commerce: {
    'add-to-cart': { duration: 0.34, baseMidi: 67, notes: [[0, 0, 0.08, -2], [0.085, 7, 0.2]], noise: 0.05, transient: 0.5, defaultVolume: 0.19,
      description: 'An article goes into the basket.' },
    'remove-from-cart': { duration: 0.32, baseMidi: 67, notes: [[0, 5, 0.09], [0.085, -2, 0.18, -2]], noise: 0.07, transient: 0.4, defaultVolume: 0.17,
      description: 'An article is put back.' },
    checkout: { duration: 0.5, baseMidi: 65, notes: [[0, 0, 0.14], [0.13, 4, 0.14], [0.26, 7, 0.2, 0, 0.8]], noise: 0.04, transient: 0.3, defaultVolume: 0.19,
      description: 'The user goes to pay.' },
    purchase: { duration: 0.84, baseMidi: 67, notes: [[0, 0, 0.1], [0.1, 12, 0.24], [0.28, 7, 0.22], [0.46, 16, 0.34, 0, 0.7]], transient: 0.45, defaultVolume: 0.24,
      description: 'Something is bought.' },
    coupon: { duration: 0.48, baseMidi: 71, notes: [[0, 0, 0.1], [0.1, 3, 0.1], [0.2, 8, 0.24]], noise: 0.05, defaultVolume: 0.19,
      description: 'A price is lowered.' },
    refund: { duration: 0.62, baseMidi: 66, notes: [[0, 9, 0.16], [0.15, 4, 0.18], [0.32, 0, 0.26, 0, 0.75]], noise: 0.06, panFrom: 0.35, panTo: -0.1, defaultVolume: 0.19,
      description: 'Money comes back.' },
  },
} satisfies Record<string, Record<string, CueRow>>

/**
 * The table's outer keys. compileCue compares a cue's category with 'reward' to raise the FM
 * depth, so renaming that key makes the comparison fail the type check. Note that 'reward' is also
 * the name of a cue; the comparison is about the category and so holds for bonus or streak too.
 */
type CueCategory = keyof typeof CUES
/**
 * Gathers the inner keys of all categories into one union. A plain `keyof` on the union of the
 * categories would give only the keys they have in common, which are none. So each category is
 * first mapped to its own keys, and the lookup by CueCategory then joins the results. A row added
 * to the table extends this type by itself.
 */
export type CueName = { [C in CueCategory]: keyof (typeof CUES)[C] }[CueCategory]

/**
 * A NoteRow with its places named and its defaults filled in. The pitch runs from `semitone` to
 * `semitone + glide`: press starts at MIDI 66 and slides by -3 to 63, which is from about 370 to
 * 311 Hz in a pack with pitch 1.
 */
export interface Note {
  /** Seconds, as `length`; both before the pack's time scale. */
  at: number
  /** From the cue's `baseMidi`. */
  semitone: number
  /**
   * May reach beyond the start of the next note, which doesn't cut this one short.
   */
  length: number
  /** Semitones added by the end of the note; 0 for a steady pitch. */
  glide: number
  /**
   * Relative to the other notes of the cue, 1 where the row says nothing. In receive the notes
   * have 0.42, 1 and 0.62, so the middle one stands out.
   */
  gain: number
}

/**
 * A row of the table with nothing left open, so that users of it need no defaults. findCue hands
 * out the same object each time, so don't write to one: the change would stay for all later
 * sounds. That is why timing builds new notes before it shortens any.
 */
export interface Cue {
  /**
   * The row's key in the table. It has to be unique across all categories, because the lookup map
   * doesn't know the category.
   */
  name: CueName
  /**
   * Made from the name for display, not for lookup.
   */
  label: string
  category: CueCategory
  /** When the cue fits. */
  description: string
  /**
   * Seconds, before the pack's time scale; the sound that is played can be shorter or longer.
   */
  duration: number
  /**
   * The pack's pitch moves it further: a factor of 0.5 would lower it by 12 semitones.
   */
  baseMidi: number
  /**
   * As the cue has them; shapeNotesForPack gets them from timing and may give back others for a
   * pack.
   */
  notes: readonly Note[]
  /** How much breath noise and attack click the cue asks for, 0 to 1. */
  noise: number
  transient: number
  /** From -1 (left) to 1 (right). */
  panFrom: number
  panTo: number
  /** Repeats until stopped. */
  loop: boolean
  /**
   * Not scaled by any pack. It is separate from the gain of the notes, which only weighs them
   * against each other.
   */
  defaultVolume: number
}

/**
 * Takes plain strings, because Object.entries forgets the literal keys of the table. The two casts
 * below bring the types back without a check at run time, so call it only with keys that come from
 * CUES.
 */
function cueOf(name: string, category: string, row: CueRow): Cue {
  // All hyphens become spaces, and afterwards only the very first letter is raised:
  // 'remove-from-cart' gives 'Remove from cart'. The name must not be empty, or there would be no
  // first letter to raise.
  const label = name.replaceAll('-', ' ')
  // The order matters: panTo falls back on panFrom, which must have its value by then. With
  // panFrom 0.3 alone both become 0.3, with neither both are 0. A default steps in only for a
  // missing value, so a 0 written in the row stays.
  const { noise = 0, transient = 0, panFrom = 0, panTo = panFrom, loop = false } = row
  // The row is spread first so that the fields after it win. Spread last, it would put the raw
  // note rows back in place of the Note objects. In those rows glide comes before gain, so a row
  // that sets only the gain must write the glide as 0: [0.25, 7, 0.13, 0, 0.6] is a steady note at
  // 0.6.
  return {
    ...row,
    name: name as CueName,
    label: label[0]!.toUpperCase() + label.slice(1),
    category: category as CueCategory,
    notes: row.notes.map(([at, semitone, length, glide = 0, gain = 1]) => ({
      at,
      semitone,
      length,
      glide,
      gain,
    })),
    noise,
    transient,
    panFrom,
    panTo,
    loop,
  }
}

/**
 * Flattens the categories into one list in the order of the table, from hover to refund. It is
 * built once, when the module loads; each cue remembers its category, so the grouping can be
 * restored from the list.
 */
export const SOUND_CUES: readonly Cue[] = Object.entries(CUES).flatMap(([category, rows]) =>
  Object.entries(rows).map(([name, row]) => cueOf(name, category, row)),
)
/**
 * In the same order as SOUND_CUES, so that an index means the same cue in both.
 */
export const CUE_NAMES: readonly CueName[] = SOUND_CUES.map((cue) => cue.name)
/**
 * Keyed by string rather than CueName, so that findCue can ask for any text. Being a Map, it finds
 * nothing for words like 'constructor', which a plain object would answer from its prototype. Of
 * two cues with the same name the later one would win without an error.
 */
const byName = new Map<string, Cue>(SOUND_CUES.map((cue) => [cue.name, cue]))

/**
 * Accepts any string, for names known only at run time, and returns the shared Cue. The name must
 * match the key exactly: 'skip-next' is found, while 'Skip next', its label, is not.
 */
export function findCue(name: string): Cue {
  const cue = byName.get(name)
  // Throws rather than returning undefined, so compileCue can use the result without a check. As
  // compileCue asks for the cue before the pack, this is the message that shows when both names
  // are unknown.
  if (!cue) throw new Error(`Unknown UI SFX cue: ${name}`)
  return cue
}
