import { useDispatch as useReduxDispatch, useSelector as useReduxSelector } from 'react-redux'
import type { AppDispatch } from 'src/store/store'
import type { StoreState } from 'src/store/StoreState'

export const useSelector = useReduxSelector.withTypes<StoreState>()
export const useDispatch = useReduxDispatch.withTypes<AppDispatch>()
