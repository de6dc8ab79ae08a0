import { compareAmountAndTitle } from 'src/points/compareAmountAndTitle'

test('cards stand by their amount, then by how much it has risen, then by their title', () => {
  const ordered = [
    { title: 'z', pointsAmount: 60 },
    { title: 'y', pointsAmount: 50, previousPointsAmount: 10 },
    { title: 'x', pointsAmount: 50, previousPointsAmount: 100 },
    { title: 'a', pointsAmount: 50 },
    { title: 'B', pointsAmount: 50 },
  ]
  expect([...ordered].reverse().sort(compareAmountAndTitle)).toEqual(ordered)
})
