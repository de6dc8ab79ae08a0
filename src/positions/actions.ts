export enum Actions {
  REFRESH_POSITIONS = 'POSITIONS/REFRESH_POSITIONS',
}

export const refreshPositions = () => ({ type: Actions.REFRESH_POSITIONS as const })
