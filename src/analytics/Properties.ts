import type { AnalyticsEventName, AppEvents } from 'src/analytics/Events'

/**
 * What each event carries. A feature adds the lines of its own events here; from then on the compiler
 * checks every `track` call of that event. `undefined` as a line's type means: no properties.
 * An event without a line takes any plain record, or none.
 */
interface CheckedProperties {
  [AppEvents.request_tracking_permission_started]: { currentPermission: string }
  [AppEvents.request_tracking_permission_declined]: { newPermission: string }
  [AppEvents.request_tracking_permission_accepted]: { newPermission: string }
}

export type EventProperties<Name extends AnalyticsEventName> = Name extends keyof CheckedProperties
  ? CheckedProperties[Name]
  : Record<string, unknown> | undefined

/** The arguments of `track` after the name: left out when the event can do without properties. */
export type PropertiesArgument<Name extends AnalyticsEventName> =
  undefined extends EventProperties<Name>
    ? [properties?: EventProperties<Name>]
    : [properties: EventProperties<Name>]
