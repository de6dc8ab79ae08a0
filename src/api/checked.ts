import { ApiError } from 'src/api/ApiError'
import type { GenericSchema } from 'valibot'

/** A valibot schema that lets through only values of this type. */
export type Schema<Output> = GenericSchema<unknown, Output>

const LONGEST_PATH = 200

/**
 * The value as the schema gives it, or an `ApiError` that says where it is wrong, without quoting it.
 * Runs the schema by its own method, so that valibot loads with the first schema and not with the client.
 */
export function checked<Output>(schema: Schema<Output>, value: unknown, what: string): Output {
  const outcome = schema['~run']({ value }, { abortEarly: true })
  if (!outcome.issues) {
    return outcome.value
  }
  const [{ path, type }] = outcome.issues
  const where = path?.map(({ key }) => key).join('.') ?? 'the whole'
  throw new ApiError(
    'badReply',
    `Invalid response data, ${what}: ${where.slice(0, LONGEST_PATH)} fails "${type}"`
  )
}
