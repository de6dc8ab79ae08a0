import { useDispatch as useReduxDispatch, useSelector as useReduxSelector } from 'react-redux'
import type { StoreState } from 'src/store/StoreState'
import type { AppDispatch } from 'src/store/store'

export const useSelector = useReduxSelector.withTypes<StoreState>()
export const useDispatch = useReduxDispatch.withTypes<AppDispatch>()
