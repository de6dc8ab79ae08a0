import Feed from 'src/transactions/feed/Feed'

export default function TabHome() {
  return <Feed />
}
