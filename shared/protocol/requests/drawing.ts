/*
 * Checks the requests of the drawing game, from its settings to strokes, guesses and word picks.
 * Strokes are also rewritten while parsing, so callers must use the parsed result and not the raw
 * body.
 */
import * as z from 'zod'
import {
  ART_CATEGORIES,
  ART_MODES,
  ART_RULES,
  cleanStrokeCoordinate,
  cleanStrokeWidth,
  fitDrawing,
  STROKE_LIMITS,
  STROKE_SHAPES,
} from '#shared/call-games/drawing.ts'
import { idSchema, integer, oneOf, trimmed } from '../fields.ts'

/**
 * Zod methods return new schemas, so the tighter limits that `drawSchema` adds to this list don't
 * reach whole drawings. There, 6 numbers make three pairs and 5 are refused.
 */
const points = z.array(z.number().overwrite(cleanStrokeCoordinate)).min(2)

const strokeSchema = z.object({
  id: z.string().regex(/^[a-z0-9]{1,16}$/i),
  c: z.string().regex(/^#[0-9a-f]{6}$/i),
  w: z.number().overwrite(cleanStrokeWidth),
  e: z.boolean().optional(),
  k: z.enum(STROKE_SHAPES).optional(),
  p: points,
})

/** A piece of a stroke. */
export const drawSchema = strokeSchema.extend({
  p: points.max(STROKE_LIMITS.NUMS_PER_SEND).refine((numbers) => numbers.length % 2 === 0, 'pontos em pares'),
})

/** A drawing handed in whole. */
export const drawingSchema = z.array(strokeSchema).overwrite(fitDrawing)

export const blockDrawerSchema = z.object({ userId: idSchema, blocked: z.boolean() })

/**
 * `category` is a position in `ART_CATEGORIES`, so reordering that list changes what a request
 * means.
 */
export const artConfigSchema = z.object({
  mode: z.enum(ART_MODES.map((mode) => mode.id)),
  category: integer(0, ART_CATEGORIES.length - 1),
  seconds: oneOf(ART_RULES.SECONDS),
  target: oneOf(ART_RULES.TARGETS),
})

export const artGuessSchema = z.object({ text: trimmed(1, ART_RULES.GUESS_MAX) })

/** One of the three words offered. */
export const artPickSchema = z.object({ i: integer(0, 2) })
