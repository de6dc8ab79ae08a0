import { ApiError } from 'src/api/ApiError'
import { request } from 'src/api/request'
import { address, listOf, maybe, name, shortText } from 'src/api/schemas'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import * as v from 'valibot'

const TAG = 'recipient/resolve-id'

export enum ResolutionKind {
  Address = 'address',
  /** A name of the Nomspace name service. */
  Nom = 'nom',
}

const resolution = v.object({ kind: shortText, address, name: maybe(name) })
const reply = v.object({ resolutions: listOf(resolution, 'resolutions') })

export type ResolveIdResponse = v.InferOutput<typeof reply>

/** The addresses behind a name or a number; null when the service doesn't tell. The id stays out of the log. */
export async function resolveId(
  id: string,
  signal?: AbortSignal
): Promise<ResolveIdResponse | null> {
  if (!id) return null
  try {
    return await request(networkConfig.resolveId, { query: { id }, reply, signal })
  } catch (error) {
    const isRefusal = error instanceof ApiError && error.kind === 'status'
    if (!signal?.aborted)
      Logger.warn(
        TAG,
        isRefusal ? 'Unexpected result from resolving' : 'Error resolving',
        ensureError(error).message
      )
    return null
  }
}
