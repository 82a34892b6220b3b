import { wallTime } from '#core/graphics/frames.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Amount } from '#core/ui/play/facts.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useIsBefore } from '#core/ui/play/time.ts'
import { poolOdds, SPORTS_STAKE_MIN, SPORTS_TICKET_ITEMS_MAX } from '#shared/casino/sports.ts'
import type { CouponPick, SportsMarket } from '#shared/casino/sports-records.ts'
import { roundCents } from '#shared/numbers.ts'
import { AmountField } from '../widgets/amount-field.tsx'
import { chipsText, useChips } from '../widgets/amounts.ts'
import { formatOdds } from '../widgets/formats.ts'
import { clearCoupon, dropPick, sendCoupon, stakeOn } from './actions.ts'
import { marketName } from './market-facts.ts'
import { useSportsBets } from './store.ts'
import './coupon.css'

const COUPON_QUICK_ADDS = [10, 50, 100] as const
const STAMP_MS = 2200

const useMarket = ({ game, m }: CouponPick): SportsMarket | undefined =>
  useSportsBets(({ d, g }) =>
    [d?.game, g.find(({ id }) => id === game)]
      .flatMap((one) => one?.markets ?? [])
      .find(({ id }) => id === m),
  )

/** Somebody may have waited too long. */
function closedPick(c: CouponPick[]): CouponPick | undefined {
  const { d, g, off } = useSportsBets.getState()
  const markets = [...(d?.game.markets ?? []), ...g.flatMap((game) => game.markets)]
  return c.find(({ m, start }) => {
    const market = markets.find(({ id }) => id === m)
    // A match that is over leaves the board.
    return market ? market.status !== 'open' : start && Date.parse(start) <= wallTime() + off
  })
}

function couponError(c: CouponPick[], chips: number): string | null {
  if (c.length > SPORTS_TICKET_ITEMS_MAX)
    return `Cabem ${SPORTS_TICKET_ITEMS_MAX} palpites por cupom: tire ${c.length - SPORTS_TICKET_ITEMS_MAX} e aposte depois`
  if (c.some(({ a }) => a < SPORTS_STAKE_MIN)) return 'Mínimo de 1 ficha por palpite'
  if (totalOf(c) > chips) return `Você tem ${chipsText(chips)}`
  const closed = closedPick(c)
  return closed ? `As apostas em ${closed.title} já fecharam. Tire "${closed.ol}" do cupom` : null
}
const totalOf = (c: CouponPick[]) => roundCents(c.reduce((sum, { a }) => sum + a, 0))

/** What the user is about to bet. */
export function BetCoupon() {
  const c = useSportsBets((bets) => bets.c)
  return (
    <section
      className={classes('bet-coupon play-panel', c.length > 0 && 'has-picks')}
      aria-label="Cupom de apostas"
    >
      <h4 className="play-title">
        <Icon name="file" size={18} /> Cupom
        {c.length > 0 && (
          <>
            <span className="badge">{c.length}</span>
            <button type="button" className="link small" onClick={clearCoupon}>
              Limpar
            </button>
          </>
        )}
      </h4>
      {c.length ? <Picks c={c} /> : <EmptyCoupon />}
    </section>
  )
}

/** Bets were accepted a moment ago. */
export const useIsStamped = (): boolean => useIsBefore(useSportsBets(({ sent }) => sent && sent + STAMP_MS))

function EmptyCoupon() {
  return !useIsStamped() ? (
    <p className="muted">
      Clique num palpite para colocar aqui. Dá para apostar em quantos quiser, cada um com seu pote.
    </p>
  ) : (
    <div className="coupon-stamp play-pop" role="status">
      <Icon name="check" size={34} />
      <b>Aposta feita!</b>
      <p>Agora é torcer. Você recebe sozinho quando sair o resultado.</p>
    </div>
  )
}

function Picks({ c }: { c: CouponPick[] }) {
  const busy = useSportsBets((bets) => bets.busy)
  const chips = useChips()
  // News of a match may have closed it.
  const error = useSportsBets(() => couponError(c, chips))
  return (
    <>
      <ul>
        {c.map((it) => (
          <CouponRow key={`${it.m} ${it.o}`} it={it} />
        ))}
      </ul>
      <p className="coupon-total">
        Total <Amount value={totalOf(c)} unit="chips" />
      </p>
      {error && (
        <p className="error" role="alert">
          {error}
        </p>
      )}
      <GoButton disabled={busy || error !== null} onClick={sendCoupon}>
        {busy ? 'Apostando...' : c.length > 1 ? `Fazer ${c.length} apostas` : 'Apostar'}
      </GoButton>
      <p className="roomy muted small">O retorno muda até o jogo começar, conforme a turma aposta.</p>
    </>
  )
}

function CouponRow({ it }: { it: CouponPick }) {
  const chips = useChips()
  const cut = useSportsBets((bets) => bets.cut)
  const odds = poolOdds(useMarket(it)?.pool ?? {}, it.o, it.a, cut)
  return (
    <li>
      <header>
        <span className="grow">
          <b>{it.ol}</b>
          <small>
            {marketName(it.mk)} · {it.title}
          </small>
        </span>
        <IconButton icon="x" size={16} label={`Tirar ${it.ol} do cupom`} onClick={() => dropPick(it)} />
      </header>
      <AmountField
        label={`Valor em ${it.ol}`}
        grouped
        sign={<Icon name="chip" size={15} />}
        value={it.a}
        onChange={(a) => stakeOn(it, a)}
        invalid={it.a < SPORTS_STAKE_MIN}
      />
      <div className="play-segments">
        {COUPON_QUICK_ADDS.map((more) => (
          <button key={more} type="button" onClick={() => stakeOn(it, roundCents(it.a + more))}>
            +{more}
          </button>
        ))}
        <button type="button" disabled={chips <= 0} onClick={() => stakeOn(it, chips)}>
          Tudo
        </button>
      </div>
      <p className="coupon-return">
        Retorno estimado
        <b>
          {odds > 1
            ? `${formatOdds(odds)} · ${formatAmount(Math.floor(it.a * odds * 100 + 1e-6) / 100)}`
            : 'ninguém contra ainda'}
        </b>
      </p>
    </li>
  )
}
