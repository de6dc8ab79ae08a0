import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { publicClient } from 'src/chain/clients'
import { leadTo } from 'testing/servicesPort'

test('a megabyte in place of a number is refused before it is read as one', async () => {
  const reply = JSON.stringify({ jsonrpc: '2.0', id: 1, result: `0x${'1'.repeat(1e6)}` })
  const node = createServer((_, response) => response.end(reply))
    .listen(0)
    .unref()
  leadTo((node.address() as AddressInfo).port)
  const balance = publicClient.celo.getBalance({ address: `0x${'1'.repeat(40)}` })
  await expect(balance).rejects.toThrow('size limit')
  node.closeAllConnections()
  node.close()
})
