/** The product events and their properties. */
export interface MobileEvents {
  /**
   * Each key is an event name that trackMobileEvent accepts, and its value is the type of the
   * second argument. Renaming a key or a property therefore breaks the callers at compile time,
   * not at run time.
   */
  account_action_clicked: { action_type: string };
  account_home_viewed: { role: string };
  /**
   * An event typed undefined takes no second argument: the rest parameter becomes an empty tuple,
   * so passing even an empty object is a type error.
   */
  invite_share_opened: undefined;
  points_viewed: undefined;
  /**
   * This is one string, not an array, so a caller with several names has to join them first.
   */
  profile_updated: { changed_field_names: string };

  coach_detail_book_press: {
    coachId: string;
    loggedIn: boolean;
    hasAvailability: boolean;
    /**
     * The key is required although its value may be undefined, so a caller without a price kind
     * still has to write priceKind: undefined.
     */
    priceKind: string | undefined;
  };
  coach_detail_certificate_images_toggle: { coachId: string; expanded: boolean };
  coach_detail_contact_press: { coachId: string; loggedIn: boolean };
  coach_detail_media_press: { coachId: string; kind: string | undefined };
  coach_detail_reviews_toggle: { coachId: string; expanded: boolean };
  coach_detail_save_press: { coachId: string; saved: boolean };
  coach_detail_section_press: { coachId: string; section: string };
  coach_detail_share_press: { coachId: string };
  coach_detail_view: {
    coachId: string;
    rating: number;
    reviewCount: number;
    certificateCount: number;
    hasAvailability: boolean;
  };

  coach_asset_upload: { asset_type: string; success: boolean };
  coach_bookable_ready: undefined;
  coach_certificate_delete: { index: number };
  coach_certificate_failed_clear: { count: number };
  coach_certificate_local_remove: { status: string };
  /**
   * The percentage has to be passed explicitly as undefined when it is not known; leaving the key
   * out does not compile.
   */
  coach_hub_view: { gate: string; readiness_percent: number | undefined };
  coach_onboarding_draft_save: { step: number; section: string };
  coach_onboarding_start: { restored: boolean };
  coach_onboarding_step_view: { step: number };
  coach_onboarding_submit: { resubmit: boolean };
  coach_profile_edit: { section: string };
  coach_profile_preview: undefined;
  coach_profile_publish: { source: string };

  coach_availability_range_select: { days: number; source: string };
  coach_availability_save: { changed: number };
  coach_pricing_edit: { model: string };
  coach_pricing_save: { group_enabled: boolean };

  coach_availability_health_clicked: { status: string };
  coach_next_action_clicked: { action_type: string };
  coach_review_action_clicked: { action_type: string };
  coach_schedule_item_opened: { item_type: string };
  coach_wallet_viewed: undefined;
  coach_withdraw_failed: { error_code: string };
  coach_withdraw_started: undefined;
  coach_withdraw_submitted: { currency: string; amount_bucket: string; payout_method: string };
  coach_workspace_viewed: { gate: string };

  message_image_upload: {
    stage: string;
    /**
     * Unlike a property typed string | undefined, these optional ones may be left out, so a call
     * with just a stage compiles.
     */
    count?: number;
    success_count?: number;
    total_count?: number;
    error_code?: string;
  };
  message_inbox_view: { filter: string; searched: boolean };
  message_quick_reply_use: { template_id: string };
  message_send_attempt: { thread_type: string; length_bucket: string; context_order: string };
  message_send_failed: { error_code: string };
  message_send_success: {
    /**
     * A required key next to two optional ones: the caller must state the thread type, even as
     * undefined, but may leave out the other two.
     */
    thread_type: string | undefined;
    message_type?: string;
    context_order?: string;
  };
  message_thread_open: { thread_type: string; unread: boolean };

  push_opt_in_completed: { audience: string };
  push_opt_in_dismissed: { audience: string };
  push_opt_in_failed: { audience: string; error_code: string };
  push_opt_in_started: { audience: string; permission: string };
  push_vendor_guide_opened: { vendor: string };
  push_vendor_settings_opened: { vendor: string };
}

/**
 * Screens report product events here. No analytics service is connected, so nothing is recorded.
 */
export function trackMobileEvent<Name extends keyof MobileEvents>(
  _name: Name,
  ..._properties: MobileEvents[Name] extends undefined ? [] : [properties: MobileEvents[Name]]
): void {}
