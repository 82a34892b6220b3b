import { vi } from 'vitest'
import type { WorldController } from '../renderer/features/worlds/stage/world-controller.ts'

/** A 3-D world for tests of its screen, seen straight from above: a map unit is a pixel. */
export const fakeWorld = () =>
  ({
    resize: vi.fn(),
    follow: vi.fn(),
    turn: vi.fn(),
    setRoom: vi.fn(),
    jump: vi.fn(),
    yaw: () => 0,
    setNight: vi.fn(),
    intro: vi.fn(),
    outro: vi.fn(),
    ground: ({ x, y }, lift = 0) => ({ x, y: lift, z: y }),
    project: ({ x, z }) => ({ x, y: z, z: 0, scale: 40 }),
    camera: () => ({ x: 0, y: 0 }),
    pick: (x, y) => ({ x, y }),
    face: vi.fn(),
    fps: vi.fn(() => 60),
    start: vi.fn(),
    stop: vi.fn(),
    dispose: vi.fn(),
  }) satisfies WorldController
