import * as groups from 'src/analytics/Events'

// The services drop an event with a longer name, and take two of one name for the same.
test('every event has a short name of its own', () => {
  const names = Object.values(groups).flatMap((group): string[] => Object.values(group))
  expect(names.filter((name) => name.length > 40)).toEqual([])
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([])
})
