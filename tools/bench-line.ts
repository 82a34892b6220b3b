/** A line of the table of npm run bench: what was measured, beside a baseline of the same run and the multiple allowed. */
export function line(
  what: string,
  value: number,
  unit: string,
  baseline: { value: number; name: string },
  goal: number,
): void {
  const ratio = value / baseline.value
  const number = (amount: number) => `${amount.toFixed(amount < 10 ? 1 : 0)} ${unit}`.trim().padStart(9)
  console.log(
    [
      what.padEnd(38),
      number(value),
      `${number(baseline.value)} ${baseline.name}`.padEnd(38),
      `${ratio.toFixed(2)}×`.padStart(6),
      `até ${goal}×`,
      ratio <= goal ? '✓' : '✗',
    ].join('  '),
  )
}
