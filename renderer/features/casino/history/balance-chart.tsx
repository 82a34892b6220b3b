import { memo, type PointerEvent, useMemo, useState } from 'react'
import { path, polylinePath, type Point } from '#art/kit/paths.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { cssVars } from '#core/ui/play/style.ts'
import type { BetsSummary } from '#shared/casino/records.ts'
import { formatChartDay, signedAmount } from '../widgets/formats.ts'
import { balanceChart, CHART } from './chart.ts'
import './balance-chart.css'

const { width, height, left, right, top, bottom } = CHART

/** How the balance went, day by day. */
export const BalanceChart = memo(function BalanceChart({ daily }: Pick<BetsSummary, 'daily'>) {
  const { days, ticks, zero } = useMemo(() => balanceChart(daily), [daily])
  const [at, setAt] = useState<number | null>(null)
  if (!days.length) return <p className="balance-chart muted">Nada para desenhar neste período.</p>

  function point(event: PointerEvent<SVGSVGElement>): void {
    const box = event.currentTarget.getBoundingClientRect()
    const x = ((event.clientX - box.left) / box.width) * width
    const distances = days.map((day) => Math.abs(day.x - x))
    setAt(distances.indexOf(Math.min(...distances)))
  }

  const last = days.at(-1)!
  const points = days.map(({ x, y }): Point => [x, y])
  const line = polylinePath(days.length > 1 ? points : [[left, zero], ...points])
  const shown = at === null ? undefined : days[at]
  return (
    <div className="balance-chart" data-trend={last.sum >= 0 ? 'up' : 'down'}>
      <svg
        viewBox={`0 0 ${width} ${height}`}
        role="img"
        aria-label={`Saldo acumulado: ${signedAmount(last.sum)} fichas`}
        onPointerMove={point}
        onPointerLeave={() => setAt(null)}
      >
        {ticks.map(({ value, y }) => (
          <g key={value}>
            <path className={value === 0 ? 'chart-zero' : 'chart-grid'} d={path`M${left} ${y}H${right}`} />
            <text x={40} y={y + 3.5} textAnchor="end">
              {formatAmount(value)}
            </text>
          </g>
        ))}
        {days.map(
          ({ d, x, hasLabel }, day) =>
            hasLabel && (
              <text key={d} x={x} y={193} textAnchor={anchorOf(day, days.length)}>
                {formatChartDay(d)}
              </text>
            ),
        )}
        <path
          className="chart-area"
          d={path`${line}L${last.x} ${zero}L${days.length > 1 ? days[0].x : left} ${zero}Z`}
        />
        <path className="chart-line" d={line} pathLength={1} />
        <circle className="chart-dot" cx={last.x} cy={last.y} r={4} />
        {shown && (
          <>
            <path className="chart-cross" d={path`M${shown.x} ${top}V${bottom}`} />
            <circle className="chart-dot" cx={shown.x} cy={shown.y} r={5} />
          </>
        )}
      </svg>
      {shown && (
        <p className="chart-caption" style={cssVars({ x: shown.x / width })}>
          <b>{formatChartDay(shown.d)}</b>
          <span>No dia: {signedAmount(shown.net)}</span>
          <span>Acumulado: {signedAmount(shown.sum)}</span>
        </p>
      )}
    </div>
  )
})

/** The outer ones must not leave the drawing. */
function anchorOf(day: number, count: number): 'start' | 'middle' | 'end' {
  if (day === count - 1) return 'end'
  return day === 0 ? 'start' : 'middle'
}
