import type { ReactNode } from 'react'
import { RUNNER_POWERS, type RunnerPower } from '#shared/party/runner-rules.ts'

const SIGNS: Record<RunnerPower, ReactNode> = {
  boost: <path d="M18 19l13 13-13 13M34 19l13 13-13 13" strokeWidth={6.5} />,
  inv: (
    <path
      d="M32 14l5 12.1 13.1 1-10 8.5 3.1 12.8L32 41.5l-11.2 6.9 3.1-12.8-10-8.5 13.1-1z"
      fill="#fff"
      stroke="none"
    />
  ),
  wave: (
    <>
      <circle cx={32} cy={32} r={4.5} fill="#fff" stroke="none" />
      <path
        d="M41 25a14 14 0 0 1 0 14M23 25a14 14 0 0 0 0 14M48 19a24 24 0 0 1 0 26M16 19a24 24 0 0 0 0 26"
        strokeWidth={4.5}
      />
    </>
  ),
}

export function RunnerPowerIcon({ k, size = 40 }: { k: RunnerPower; size?: number }) {
  return (
    <svg
      width={size}
      height={size}
      viewBox="0 0 64 64"
      fill="none"
      stroke="#fff"
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden="true"
    >
      <circle cx={32} cy={32} r={29} fill={RUNNER_POWERS[k].color} strokeWidth={3.5} />
      {SIGNS[k]}
    </svg>
  )
}
