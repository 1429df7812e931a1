import type { NavigatorScreenParams } from '@react-navigation/native';
import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { CoachSearchLevel, CoachSearchSort, CoachSearchSport } from '@/domain/coachSearch';
import type { LegalDocumentType } from '@/domain/legal/legalPolicy';

/**
 * A coach search as screens hand it on. Its writers put in what a form or a link held: the rules of
 * a coach search decide whether it is valid.
 */
export interface CoachSearchRouteParams {
  q?: string | undefined;
  /** Another name of `q` in links, read where `q` is absent. */
  query?: string | undefined;
  sportType?: Exclude<CoachSearchSport, 'both'> | undefined;
  /** Calendar dates, YYYY-MM-DD. */
  dateStart?: string | undefined;
  dateEnd?: string | undefined;
  riders?: number | undefined;
  resortIds?: string[] | undefined;
  /** Prices an hour, in yen. */
  minPrice?: number | undefined;
  maxPrice?: number | undefined;
  languageCodes?: string[] | undefined;
  languageOtherQuery?: string | undefined;
  teachingStyleCodes?: string[] | undefined;
  coachLevel?: CoachSearchLevel | undefined;
  sort?: CoachSearchSort | undefined;
}

export interface CoachDetailRouteParams {
  /** The coach's user id. */
  id: string;
  search?: CoachSearchRouteParams | undefined;
}

/** A booking link may name no coach. */
export interface BookingWizardRouteParams {
  coachId?: string | undefined;
  search?: CoachSearchRouteParams | undefined;
}

export interface ThreadDetailRouteParams {
  id: string;
  orderId?: string | undefined;
}

/** The app names the order as `orderId`; the checkout page's links have names of their own. */
export interface PaymentReturnRouteParams {
  orderId?: string | undefined;
  order_id?: string | undefined;
  sessionId?: string | undefined;
  session_id?: string | undefined;
  result?: string | undefined;
}

export interface OrderSuccessRouteParams {
  orderId: string;
  paymentStatus?: string | undefined;
  status?: string | undefined;
}

export interface NotificationDetailRouteParams {
  id?: string | undefined;
  title?: string | undefined;
  body?: string | undefined;
}

/** Names an order by its id. */
export interface OrderRouteParams {
  id: string;
}

type CoachPages = {
  CoachDetail: CoachDetailRouteParams;
  BookingWizard: BookingWizardRouteParams | undefined;
};

/** The tabs that hold a stack of screens, with the parameters of each screen. */
export type TabStacks = {
  CoachWorkspaceTab: {
    CoachWorkspaceHome: undefined;
    CoachOnboarding: undefined;
    CoachProfileManagement: undefined;
    CoachAvailability: undefined;
    CoachPricing: undefined;
    CoachReviews: undefined;
  };
  SearchTab: {
    SearchEntry: undefined;
    SearchResults: CoachSearchRouteParams | undefined;
  } & CoachPages;
  SavedTab: { SavedList: undefined } & CoachPages;
  BookingsTab: {
    OrdersList: undefined;
    OrderDetail: OrderRouteParams;
    Review: OrderRouteParams;
    PaymentReturn: PaymentReturnRouteParams | undefined;
    OrderSuccess: OrderSuccessRouteParams;
  };
  MessagesTab: {
    ThreadList: undefined;
    ThreadDetail: ThreadDetailRouteParams;
    OrderDetail: OrderRouteParams;
  };
  AccountTab: {
    ProfileDashboard: undefined;
    EditProfile: undefined;
    Language: undefined;
    Currency: undefined;
    Settings: undefined;
    AboutTarnova: undefined;
    DeleteAccount: undefined;
    LegalHub: undefined;
    Points: undefined;
    Invite: undefined;
    NotificationCenter: undefined;
    NotificationDetail: NotificationDetailRouteParams | undefined;
    CoachOnboarding: undefined;
    CoachDashboard: undefined;
    CoachAvailability: undefined;
    CoachPricing: undefined;
    CoachOrders: undefined;
    CoachWallet: undefined;
    CoachReviews: undefined;
    CoachProfileManagement: undefined;
  };
};

export type StackTab = keyof TabStacks;
export type TabName = StackTab | 'CoachScheduleTab';

export type MainTabParamList = {
  [Tab in StackTab]: NavigatorScreenParams<TabStacks[Tab]> | undefined;
} & { CoachScheduleTab: undefined };

/** All tabs, in the order in which they stand. */
export const TABS = [
  'CoachWorkspaceTab',
  'CoachScheduleTab',
  'SearchTab',
  'SavedTab',
  'BookingsTab',
  'MessagesTab',
  'AccountTab',
] as const satisfies readonly TabName[];

/** The screen that each stack starts with, and that lies beneath all its others. */
export const FIRST_SCREENS = {
  CoachWorkspaceTab: 'CoachWorkspaceHome',
  SearchTab: 'SearchEntry',
  SavedTab: 'SavedList',
  BookingsTab: 'OrdersList',
  MessagesTab: 'ThreadList',
  AccountTab: 'ProfileDashboard',
} as const satisfies { [Tab in StackTab]: keyof TabStacks[Tab] };

type WithParams<Params> = undefined extends Params ? { params?: Params } : { params: Params };

/** One page of the tabs, in the form in which rules and services name it. */
export type TabPage =
  | {
      [Tab in StackTab]: {
        [Screen in keyof TabStacks[Tab]]: { tab: Tab; screen: Screen } & WithParams<
          TabStacks[Tab][Screen]
        >;
      }[keyof TabStacks[Tab]];
    }[StackTab]
  | { tab: 'CoachScheduleTab'; screen?: undefined; params?: undefined };

type ScreenTarget<Stack> = {
  [Screen in keyof Stack]: {
    screen: Screen;
    /** False opens the screen above the tab's first one, which stays below it. */
    initial?: boolean;
  } & WithParams<Stack[Screen]>;
}[keyof Stack];

/** A tab, and a screen of it if one is named, in the form in which navigation takes them. */
export type TabTarget =
  | { [Tab in StackTab]: { screen: Tab; params?: ScreenTarget<TabStacks[Tab]> } }[StackTab]
  | { screen: 'CoachScheduleTab'; params?: undefined };

/** Where the user wants to be after signing in. */
export type AuthRedirect =
  { screen: 'Main'; params?: TabTarget } | { screen: 'Health'; params?: undefined };

export type RootStackParamList = {
  Main: NavigatorScreenParams<MainTabParamList> | undefined;
  Auth: { redirect?: AuthRedirect | undefined } | undefined;
  Health: undefined;
  /** Without a type it shows the terms. */
  Legal: { type: LegalDocumentType } | undefined;
};

type SharedScreens<Tab extends StackTab> = {
  [Screen in keyof TabStacks[Tab]]: TabStacks[Tab][Screen] & (object | undefined);
};

/**
 * The navigation and the route that a screen of a tab is given. A screen that stands in several
 * tabs names them all, and can then move only to screens that each of them has.
 */
export type ScreenProps<
  Tab extends StackTab,
  Screen extends keyof TabStacks[Tab],
> = NativeStackScreenProps<SharedScreens<Tab>, Screen>;

export type RootScreenProps<Route extends keyof RootStackParamList> = NativeStackScreenProps<
  RootStackParamList,
  Route
>;
