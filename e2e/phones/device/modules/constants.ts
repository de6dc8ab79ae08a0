import { expoModule } from '../native'

expoModule('ExponentConstants', { manifest: '{}', executionEnvironment: 'bare' })
