import { configure } from '@testing-library/dom'

// The app loads much of its code when it is first needed. On a fresh checkout that code is compiled only
// then, while a test waits for what it does.
configure({ asyncUtilTimeout: 60_000 })
