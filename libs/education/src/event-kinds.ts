import { API } from '@wv/core/config';
import { EventTypes } from './event-records';
import { EducationDataLayerEvents } from './gtm-events';

export interface EventKind {
  /** The texts of its page and of one event. */
  title: string;
  name: string;
  list: string;
  register: string;
  /** What the path of a registration calls the event. */
  key: 'slug' | 'sessionId';
  /** The tag manager's event for a registration. */
  registered: EducationDataLayerEvents;
}

const { webinars, seminars, tradingWorkshops } = API;

/** All that sets one kind of event apart from another. */
export const EVENT_KINDS: Readonly<Record<EventTypes, EventKind>> = {
  [EventTypes.Webinar]: {
    title: 'edu_webinars',
    name: 'edu_webinar',
    list: webinars.getWebinars,
    register: webinars.register,
    key: 'slug',
    registered: EducationDataLayerEvents.WebinarFormSubmitted,
  },
  [EventTypes.Seminar]: {
    title: 'edu_seminars',
    name: 'edu_seminar',
    list: seminars.getSeminars,
    register: seminars.register,
    key: 'sessionId',
    registered: EducationDataLayerEvents.SeminarFormSubmitted,
  },
  [EventTypes.TradingWorkshop]: {
    title: 'edu_workshops',
    name: 'edu_workshop',
    list: tradingWorkshops.getTradingWorkshops,
    register: tradingWorkshops.register,
    key: 'slug',
    registered: EducationDataLayerEvents.TradingWorkshopsFormSubmitted,
  },
};
