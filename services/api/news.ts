/*
 * Serves a short, fixed list of news articles and the picture of each. The feed builds its links
 * from the position of an article in the list, and the picture route turns the number in the file
 * name back into that position. Both therefore depend on the order of the same list.
 */
import { Refusal, Reply } from '../http'
import type { Service } from '../service'

/**
 * Ids count from 1 in this order, so an article put in front renumbers the others and their
 * pictures. Each picture is only the inside of an SVG, drawn on a square of 96 by 96.
 */
const news = [
  {
    title: 'Paying for gas with the money you send',
    author: 'Local News Desk',
    daysAgo: 1,
    picture: `<path fill="#ffe3a8" d="M0 0h96v96H0z"/><path fill="#e9b95c" d="M0 78h96v18H0z"/>
      <path d="M58 48h4q5 0 5 5v12a5 5 0 0 0 10 0V38l-8-9" fill="none" stroke="#2e3338" stroke-width="3.500" stroke-linecap="round"/>
      <rect x="22" y="18" width="36" height="60" rx="5" fill="#e2553d"/><rect x="28" y="25" width="24" height="15" rx="2" fill="#fff"/>
      <circle cx="40" cy="57" r="9" fill="#ffd34d"/><circle cx="40" cy="57" r="5" fill="none" stroke="#c98f00" stroke-width="2"/><rect x="17" y="75" width="46" height="6" rx="2" fill="#2e3338"/>`,
  },
  {
    title: 'What a second-long block feels like',
    author: 'Local News Desk',
    daysAgo: 6,
    picture: `<path fill="#22305c" d="M0 0h96v96H0z"/><path d="M10 42h14M6 53h16M12 64h13" stroke="#7fa6ff" stroke-width="4" stroke-linecap="round"/>
      <rect x="49" y="16" width="16" height="7" rx="2" fill="#7fa6ff"/><path fill="#7fa6ff" d="M54 20h6v10h-6z"/><circle cx="57" cy="53" r="25" fill="#fff" stroke="#7fa6ff" stroke-width="4"/>
      <path d="M57 53V34a19 19 0 0 1 16.500 9.500z" fill="#ff8a5c"/><circle cx="57" cy="53" r="3.500" fill="#22305c"/>`,
  },
  {
    title: 'A market town that takes cUSD',
    author: 'Ama Mensah',
    daysAgo: 20,
    picture: `<path fill="#cdeefb" d="M0 0h96v96H0z"/><path fill="#e3c79a" d="M0 80h96v16H0z"/><path fill="#7a4f2a" d="M18 36h4v48h-4zM74 36h4v48h-4z"/>
      <path fill="#fff" d="M13 20h70v16a7 7 0 0 1-14 0 7 7 0 0 1-14 0 7 7 0 0 1-14 0 7 7 0 0 1-14 0 7 7 0 0 1-14 0z"/>
      <path fill="#1f9d61" d="M13 20h14v16a7 7 0 0 1-14 0zM41 20h14v16a7 7 0 0 1-14 0zM69 20h14v16a7 7 0 0 1-14 0z"/>
      <g fill="#f08a24"><circle cx="30" cy="61" r="5"/><circle cx="40" cy="61" r="5"/><circle cx="35" cy="54" r="5"/></g>
      <g fill="#d8402f"><circle cx="56" cy="61" r="5"/><circle cx="66" cy="61" r="5"/></g><path fill="#a86c38" d="M15 64h66v15H15z"/>`,
  },
]

/**
 * The dates are counted back from the moment of each request, so an article stays equally old
 * however long the services run.
 */
export const newsService = (): Service => ({
  routes: {
    'GET /api/getCeloNewsFeed': ({ origin }) => ({
      articles: news.map(({ title, author, daysAgo }, index) => ({
        id: String(index + 1),
        link: `${origin}/about/news-${index + 1}`,
        author,
        title,
        createdAt: new Date(Date.now() - daysAgo * 24 * 3600_000).toISOString(),
        articleImage: `${origin}/news/${index + 1}.svg`,
      })),
    }),

    'GET /news/:file': ({ params }) => {
      // `parseInt` stops at the dot: "2.svg" gives 2 and so index 1. A name without a leading
      // number gives NaN, and "0.svg" gives -1; neither finds an article.
      const article = news[Number.parseInt(params.file!, 10) - 1]
      if (!article) {
        throw new Refusal(404, 'No such picture')
      }
      // The picture is shown at twice its drawn size. It may be cached for a day, so a changed
      // drawing can take that long to appear.
      return new Reply(
        200,
        `<svg xmlns="http://www.w3.org/2000/svg" width="192" height="192" viewBox="0 0 96 96">${article.picture}</svg>`,
        { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=86400' }
      )
    },
  },
})
