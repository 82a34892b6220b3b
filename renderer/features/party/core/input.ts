import { frameTime } from '#core/graphics/frames.ts'
import { isTyping } from '#core/ui/controls/typing.ts'
import { isKeyFor } from '#core/ui/layers/keyboard.ts'
import { isOnTop } from '#core/ui/layers/open-layers.ts'
import { clamp } from '#shared/numbers.ts'

export interface LockHooks {
  locked: () => void
  unlocked: () => void
}

/** The page doesn't get these while the pointer is locked. */
const GAME_KEYS = /^(Key[WASDCEFQ]|Arrow\w+|Space|Enter|Shift\w+|Digit[1-9])$/
/** Some mice report one wild jump when the lock begins. */
const LONGEST_MOVE_PX = 300
const FAILS_UNTIL_FREE = 4

/** Keys, mouse and pointer lock of the party's canvas. A mode asks once a frame. */
export class PartyInput {
  /** The left button, pressed on the canvas. */
  down = false
  locked = false
  /** The pointer can't be locked here: `locked` is only a flag, and plain movement steers. */
  free = false
  /** The stage's menu or its pause lies over the game. */
  covered = false
  /** The graphics card took the picture away. A locked mouse couldn't reach the way out of that. */
  blind = false
  /** The user plays a game. Else Enter belongs to the buttons. */
  playing = false

  private readonly el: HTMLElement
  private readonly hooks: LockHooks
  private readonly keys = new Set<string>()
  private readonly hits = new Set<string>()
  /** When each key was last pressed. */
  private readonly pressed = new Map<string, number>()
  private readonly listening = new AbortController()
  private dx = 0
  private dy = 0
  private fails = 0

  constructor(el: HTMLElement, hooks: LockHooks) {
    this.el = el
    this.hooks = hooks
    const until = { signal: this.listening.signal }
    window.addEventListener('keydown', (event) => this.onKeyDown(event), until)
    window.addEventListener('keyup', ({ code }) => this.keys.delete(code), until)
    window.addEventListener('blur', () => this.clear(), until)
    document.addEventListener('mousemove', (event) => this.onMove(event), until)
    el.addEventListener('mousedown', ({ button }) => (this.down ||= button === 0 && this.on), until)
    window.addEventListener('mouseup', ({ button }) => (this.down &&= button !== 0), until)
    document.addEventListener('pointerlockchange', () => this.onLockChange(), until)
    document.addEventListener('pointerlockerror', () => this.onLockError(), until)
  }

  /** Whether keys and mouse are the game's. Derived, so that no way out of a menu can leave it off. */
  get on(): boolean {
    return !this.covered && !this.blind && isOnTop(this.el)
  }

  /** Pressed since the last frame. True only once. */
  hit(code: string): boolean {
    return this.hits.delete(code)
  }

  /** Pressed at most so long ago, and not yet used. */
  recent(code: string, ms: number): boolean {
    return this.on && frameTime() - (this.pressed.get(code) ?? -Infinity) <= ms
  }

  use(code: string): void {
    this.pressed.delete(code)
    this.hits.delete(code)
  }

  /** How far the locked mouse has moved since the last call. */
  take(): { x: number; y: number } {
    const moved = { x: this.dx, y: this.dy }
    this.dx = this.dy = 0
    return moved
  }

  /** Forward and to the right, each -1, 0 or 1. */
  axis(): { f: number; s: number } {
    return {
      f: this.either('KeyW', 'ArrowUp') - this.either('KeyS', 'ArrowDown'),
      s: this.either('KeyD', 'ArrowRight') - this.either('KeyA', 'ArrowLeft'),
    }
  }

  held(code: string): boolean {
    return this.on && this.keys.has(code)
  }

  run(): boolean {
    return this.held('ShiftLeft') || this.held('ShiftRight')
  }

  /** For a round that begins: it takes nobody out of the menu, or of a dialog over the game. */
  lockIfOn(): void {
    if (this.on) this.lock()
  }

  lock(): void {
    // A game that begins takes nobody out of what they write beside it. Who clicks to play has left that.
    if (this.locked || this.blind || isTyping(document.activeElement)) return
    if (!this.el.requestPointerLock) this.free = true
    if (this.free) return this.setLocked(true)
    // The outcome comes as an event; after a refusal the prompt stays.
    try {
      this.el.requestPointerLock()?.catch(() => {})
    } catch {}
  }

  unlock(): void {
    if (this.free) this.setLocked(false)
    else if (document.pointerLockElement === this.el) document.exitPointerLock()
  }

  endFrame(): void {
    this.hits.clear()
  }

  dispose(): void {
    this.listening.abort()
    this.unlock()
  }

  private either(code: string, other: string): number {
    return Number(this.held(code) || this.held(other))
  }

  private onKeyDown(event: KeyboardEvent): void {
    if (!this.on || !isKeyFor(this.el, event)) return
    const { code } = event
    if (code.endsWith('Enter') ? this.playing : this.locked && GAME_KEYS.test(code)) event.preventDefault()
    if (!event.repeat || !this.keys.has(code)) {
      this.hits.add(code)
      this.pressed.set(code, frameTime())
    }
    this.keys.add(code)
  }

  private onMove({ movementX, movementY }: MouseEvent): void {
    if (!this.locked || !this.on) return
    this.dx += clamp(movementX || 0, -LONGEST_MOVE_PX, LONGEST_MOVE_PX)
    this.dy += clamp(movementY || 0, -LONGEST_MOVE_PX, LONGEST_MOVE_PX)
  }

  private onLockChange(): void {
    if (this.free) return
    const locked = document.pointerLockElement === this.el
    if (locked) this.fails = 0
    this.setLocked(locked)
  }

  private onLockError(): void {
    if (this.free || !navigator.webdriver || ++this.fails < FAILS_UNTIL_FREE) return
    this.free = true
    this.setLocked(true)
  }

  private setLocked(locked: boolean): void {
    if (locked === this.locked) return
    this.locked = locked
    this.dx = this.dy = 0
    if (locked) {
      // The button that asked for it may be gone: a dialog that closes would hand the keys to one outside the party.
      if (isOnTop(this.el)) this.el.focus({ preventScroll: true })
      return this.hooks.locked()
    }
    this.clear()
    this.hooks.unlocked()
  }

  private clear(): void {
    this.keys.clear()
    this.pressed.clear()
    this.down = false
  }
}
