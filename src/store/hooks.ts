/*
 * Gives components react-redux's two hooks with the app's state type and dispatch type already
 * filled in.
 */
import type { Dispatch } from '@reduxjs/toolkit'
import { useDispatch as useReduxDispatch, useSelector as useReduxSelector } from 'react-redux'
import type { StoreState } from 'src/store/StoreState'

export const useSelector = useReduxSelector.withTypes<StoreState>()
export const useDispatch = useReduxDispatch.withTypes<Dispatch>()
