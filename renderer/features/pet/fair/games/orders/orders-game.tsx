/*
 * Shows the order desk and turns taps and keys into changes of the bag. useRound runs the rules
 * and hands back the round, which is drawn afresh from its customers, bag and floaters; the
 * component keeps no game state of its own. Trays, bag items and keys all end in put, take or
 * empty, which change the round through play. Whether an order is complete is decided in the
 * rules, within putInBag, and not here.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import { hasKeyboard } from '#core/ui/layers/keyboard.ts'
import { KeyCap } from '#core/ui/play/pieces.tsx'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { findStallType } from '#shared/pet/stalls.ts'
import { useCalmMode } from '../../../state/store.ts'
import { fieldSpot, Floaters, MinigameArena, MinigameHud } from '../arena.tsx'
import { CustomerFigure } from '../customers.tsx'
import { StarIcon } from '../icons.tsx'
import { StallProductIcon } from '../products/product-icon.tsx'
import { STALL_PRODUCTS } from '../products/products.ts'
import { secondsOf } from '../round.ts'
import { type RestockGameProps, useRound } from '../use-round.ts'
import { BAG_POINT, BUBBLE_Y, CUSTOMER_Y, TRAY_X, TRAY_Y } from './places.ts'
import {
  CUSTOMER_X,
  gotOf,
  type OrdersRound,
  ordersRules,
  ordersSettings,
  putInBag,
  takeFromBag,
} from './rules.ts'
import { OrdersCounter, OrdersScene, ShoppingBagArt } from './scene.tsx'
import './orders.css'

type Customer = OrdersRound['customers'][number]

/**
 * The frame that uses up the patience can take it below zero: 4 left minus 16 gives -12, which
 * would otherwise reach the style as a negative share.
 */
const patienceOf = ({ patience, patienceMax }: Customer) => Math.max(0, patience / patienceMax)

function moodOf(customer: Customer): string {
  if (customer.state === 'happy') return 'excited'
  if (customer.state === 'angry') return 'angry'
  // With a patienceMax of 14 500 the face changes below 5075. Someone still arriving has lost
  // nothing yet and so looks idle.
  return patienceOf(customer) < 0.35 ? 'annoyed' : 'idle'
}

/** The bag fills from four trays; whoever ordered just that is served. */
export function OrdersGame(props: RestockGameProps) {
  const { stallType, level } = props
  const { round, play, isOn } = useRound(ordersRules, props)
  const calm = useCalmMode()
  const { color, accentColor } = findStallType(stallType)!
  // A product is known to the rules only by its number, which is its index here, in TRAY_X and,
  // plus one, on the key caps.
  const products = STALL_PRODUCTS[stallType]
  const { duration, goal } = ordersSettings(level)
  const { customers, bag, served } = round
  const put = (product: number) => play((round) => putInBag(round, product))
  const take = (at: number) => play((round) => takeFromBag(round, at))
  // Void keeps the callback from returning the new array that the assignment yields.
  const empty = () => play((round) => void (round.bag = []))

  const arena = useRef<HTMLDivElement>(null)
  // An effect event reads the values of the latest render, such as bag.length, while the listener
  // below stays attached. A plain closure would go on seeing the bag as it was when the effect
  // ran.
  const onKey = useEffectEvent((event: KeyboardEvent) => {
    // Leaves shortcuts of the browser alone, and keys that are meant for something other than this
    // arena.
    if (event.ctrlKey || event.metaKey || event.altKey || !hasKeyboard(arena.current)) return
    // Key 1 is tray 0. Backspace on an empty bag asks for position -1, which matches nothing and
    // changes nothing.
    if (/^[1-4]$/.test(event.key)) put(Number(event.key) - 1)
    else if (event.key === 'Backspace') take(bag.length - 1)
    // On a button that has the focus it would press that as well.
    else if (event.key === ' ') empty()
    else return
    // Reached only by keys handled above, since the others have returned; they keep their usual
    // effect.
    event.preventDefault()
  })
  useEffect(() => {
    // Outside play no listener exists, so keys neither change the round nor lose their default
    // action.
    if (!isOn) return
    const listen = (event: KeyboardEvent) => onKey(event)
    addEventListener('keydown', listen)
    return () => removeEventListener('keydown', listen)
  }, [isOn])

  // The counter follows the customers so that it can cover their lower half, and the bubbles
  // follow the counter. Buttons act on pointer down for speed. The click after it has a detail of
  // 1 or more and is ignored, while one made from the keyboard has 0 and acts; without that test a
  // tap would count twice.
  return (
    <MinigameArena
      ref={arena}
      className="orders-game"
      hud={
        <MinigameHud
          secondsLeft={secondsOf(duration - round.t)}
          score={ordersRules.score(round)}
          label="Atendidos"
          value={`${served}/${goal}`}
          icon={<StarIcon size={17} />}
        />
      }
    >
      <OrdersScene color={color} />
      {customers.map((customer) => (
        <div
          key={customer.id}
          className="fair-sprite orders-customer"
          data-state={customer.state}
          style={fieldSpot(CUSTOMER_X[customer.slot], CUSTOMER_Y, 150)}
        >
          <div className="fair-art">
            <CustomerFigure look={customer.look} mood={moodOf(customer)} calm={calm} />
          </div>
        </div>
      ))}
      <OrdersCounter {...{ color, accentColor }} />
      {customers.map(
        (customer) =>
          (customer.state === 'in' || customer.state === 'wait') && (
            <OrderBubble key={customer.id} customer={customer} bag={bag} products={products} />
          ),
      )}
      {products.map(([id, name], product) => (
        <button
          key={id}
          type="button"
          className="fair-sprite orders-tray"
          style={fieldSpot(TRAY_X[product], TRAY_Y, 96)}
          aria-label={`Colocar ${name} na sacola`}
          onPointerDown={() => put(product)}
          onClick={({ detail }) => detail === 0 && put(product)}
        >
          <StallProductIcon id={id} size={84} />
          <KeyCap>{product + 1}</KeyCap>
          <span>{name}</span>
        </button>
      ))}
      <div className="fair-sprite orders-bag" style={fieldSpot(BAG_POINT.x, BAG_POINT.y, 150)}>
        <ShoppingBagArt />
        <div className="orders-bag-items">
          {bag.map((product, at) => (
            <button
              // A product may lie in it several times.
              key={at}
              type="button"
              className="play-pop"
              aria-label={`Tirar ${products[product][1]} da sacola`}
              onPointerDown={() => take(at)}
              onClick={({ detail }) => detail === 0 && take(at)}
            >
              <StallProductIcon id={products[product][0]} size={38} />
            </button>
          ))}
        </div>
        {bag.length > 0 && (
          <button
            type="button"
            className="play-piece orders-empty"
            onPointerDown={empty}
            onClick={({ detail }) => detail === 0 && empty()}
          >
            Esvaziar
          </button>
        )}
      </div>
      <Floaters items={round.floaters} />
    </MinigameArena>
  )
}

/**
 * The numbers in the bag and the order index products, whose entries start with an id and a name.
 */
interface OrderBubbleProps {
  customer: Customer
  bag: number[]
  products: (typeof STALL_PRODUCTS)[RestockGameProps['stallType']]
}

function OrderBubble({ customer, bag, products }: OrderBubbleProps) {
  // Below 0.6 the bar is marked middling, and below 0.3 low as well, so at 0.25 both marks are set
  // and the style sheet has to let low win. Undefined removes the attribute, where false would be
  // written out as text.
  const ratio = patienceOf(customer)
  // Ticks are matched one for one: an order of [2, 0, 2] with a single 2 in the bag ticks the
  // first chip but not the third.
  const got = gotOf(customer.order, bag)
  return (
    <div
      className="fair-sprite orders-bubble"
      style={fieldSpot(CUSTOMER_X[customer.slot], BUBBLE_Y, 0)}
      role="img"
      aria-label={`Pedido: ${customer.order.map((product) => products[product][1]).join(', ')}`}
    >
      <div className="speech-bubble">
        <span className="orders-chips">
          {customer.order.map((product, at) => (
            <span key={at} className={classes('orders-chip', got[at] && 'is-got')}>
              <StallProductIcon id={products[product][0]} size={40} />
            </span>
          ))}
        </span>
        <span
          className="orders-patience"
          data-low={ratio < 0.3 || undefined}
          data-middling={ratio < 0.6 || undefined}
          style={cssVars({ at: ratio })}
        />
      </div>
    </div>
  )
}
