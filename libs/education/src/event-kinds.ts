import { API } from '@wv/core/config';
import { EventTypes } from './event-records';
import { EducationDataLayerEvents } from './gtm-events';

interface Agenda {
  /** The text above it. */
  title: string;
  /** Where the gateway keeps it. */
  list: string;
}

export interface EventKind extends Agenda {
  /** The text above one event. */
  name: string;
  /** How clients take a seat, unless they just come. */
  seat?: {
    register: string;
    /** What the path of a registration calls the event. */
    key: 'slug' | 'sessionId' | 'id';
    /** The tag manager's event for a registration. */
    registered: EducationDataLayerEvents;
  };
}

const { webinars, seminars, tradingWorkshops, grandWebinars, liveEducation, eventSchedule } = API;

/** All that sets one kind of event apart from another. */
export const EVENT_KINDS: Readonly<Record<EventTypes, EventKind>> = {
  [EventTypes.Webinar]: {
    title: 'edu_webinars',
    name: 'edu_webinar',
    list: webinars.getWebinars,
    seat: { register: webinars.register, key: 'slug', registered: EducationDataLayerEvents.WebinarFormSubmitted },
  },
  [EventTypes.Seminar]: {
    title: 'edu_seminars',
    name: 'edu_seminar',
    list: seminars.getSeminars,
    seat: { register: seminars.register, key: 'sessionId', registered: EducationDataLayerEvents.SeminarFormSubmitted },
  },
  [EventTypes.TradingWorkshop]: {
    title: 'edu_workshops',
    name: 'edu_workshop',
    list: tradingWorkshops.getTradingWorkshops,
    seat: {
      register: tradingWorkshops.register,
      key: 'slug',
      registered: EducationDataLayerEvents.TradingWorkshopsFormSubmitted,
    },
  },
  [EventTypes.GrandWebinar]: {
    title: 'edu_grandWebinars',
    name: 'edu_grandWebinar',
    list: grandWebinars.getGrandWebinar,
    seat: { register: grandWebinars.register, key: 'id', registered: EducationDataLayerEvents.GrandWebinarFormSubmitted },
  },
  [EventTypes.LiveEducation]: { title: 'edu_liveEducation', name: 'edu_liveSession', list: liveEducation.getRooms },
};

/** What is coming, of every kind. */
export const SCHEDULE = 'EventSchedule';
export type AgendaType = EventTypes | typeof SCHEDULE;

export const agendaOf = (type: AgendaType): Agenda =>
  type === SCHEDULE ? { title: 'edu_schedule', list: eventSchedule.getUpcomingEvents } : EVENT_KINDS[type];
