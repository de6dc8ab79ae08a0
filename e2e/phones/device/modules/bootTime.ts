import { commands } from '../link'
import { expoModule } from '../native'

let slept = 0
commands.sleep = (ms: number) => {
  slept += ms
}

expoModule('BootTime', { now: () => performance.now() + slept })
