import type { PointsEvents } from 'src/analytics/Events'
import type { PointsActivityId } from 'src/points/types'

export interface PointsEventProperties {
  [PointsEvents.points_discover_press]: undefined
  [PointsEvents.points_intro_dismiss]: undefined
  [PointsEvents.points_intro_back]: undefined
  [PointsEvents.points_screen_back]: undefined
  [PointsEvents.points_screen_card_press]: { activityId: PointsActivityId }
  [PointsEvents.points_screen_card_cta_press]: { activityId: PointsActivityId }
  [PointsEvents.points_screen_activity_press]: undefined
  [PointsEvents.points_screen_activity_try_again_press]: { getNextPage: boolean }
  [PointsEvents.points_screen_activity_fetch_more]: undefined
  [PointsEvents.points_screen_activity_learn_more_press]: undefined
  [PointsEvents.points_screen_disclaimer_press]: undefined
}
