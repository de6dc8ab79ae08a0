import type { Schema } from 'src/api/checked'
import { type RequestOptions, request } from 'src/api/request'
import { networkConfig } from 'src/web3/networkConfig'
import * as v from 'valibot'

interface GraphqlOptions<Data> extends Pick<RequestOptions, 'timeout' | 'signal' | 'failure'> {
  variables: Record<string, unknown>
  /** The schema of the answer's `data`. */
  reply: Schema<Data>
}

/** Asks the data service. An answer without `data` is a failure. */
export async function graphql<Data>(
  query: string,
  { variables, reply, ...options }: GraphqlOptions<Data>
): Promise<Data> {
  const { data } = await request(`${networkConfig.blockchainApiUrl}/graphql`, {
    ...options,
    json: { query, variables },
    reply: v.object({ data: reply }),
  })
  return data as Data
}
