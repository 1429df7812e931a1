/**
 * A form over a record that may change elsewhere meanwhile: on another device, or in another copy of
 * the form on this one.
 */
export interface EditedForm<Fields extends object> {
  /** What the form shows. */
  shown: Fields;
  /** The record as it was last loaded or saved. What the form shows otherwise, its user changed. */
  saved: Fields;
  /** What a save sent whose response was lost: the record may hold it by now. */
  sent?: Partial<Fields> | undefined;
}

/** The fields that differ from an earlier state. Lists count in their order. */
export function changedFields<Fields extends object>(
  fields: Fields,
  earlier: object,
): Partial<Fields> {
  const before = new Map<string, unknown>(Object.entries(earlier));
  const changes = Object.entries(fields).filter(
    ([name, value]) => JSON.stringify(value) !== JSON.stringify(before.get(name)),
  );
  return Object.fromEntries(changes) as Partial<Fields>;
}

export const hasChanged = (fields: object, earlier: object) =>
  Object.keys(changedFields(fields, earlier)).length > 0;

/** What the user's changes count against: what arrived of a lost save was nobody else's change. */
function startOf<Fields extends object>({ saved, sent = {} }: EditedForm<Fields>, newest: Fields) {
  const notArrived = changedFields(sent, newest);
  const arrived = Object.entries(sent).filter(([name]) => !(name in notArrived));
  return { ...saved, ...Object.fromEntries(arrived) };
}

/** The form over a newer record: what its user has not changed follows, and what they have stays. */
export function onNewest<Form extends EditedForm<object>>(form: Form, newest: Form['saved']): Form {
  const edits = changedFields(form.shown, startOf(form, newest));
  return { ...form, shown: { ...newest, ...edits }, saved: newest };
}

/** The newer record's fields that somebody else has changed, and the user to something different. */
export function contestedFields<Fields extends object>(
  form: EditedForm<Fields>,
  newest: Fields,
): Partial<Fields> {
  const start = startOf(form, newest);
  const edits = changedFields(form.shown, start);
  const others = Object.entries(changedFields(newest, start));
  const contested = others.filter(
    ([name]) => name in edits && name in changedFields(edits, newest),
  );
  return Object.fromEntries(contested) as Partial<Fields>;
}
