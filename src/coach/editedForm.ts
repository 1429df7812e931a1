/**
 * A form for a record that can change elsewhere while it is edited: on another device, or in
 * another copy of the form on this device.
 */
export interface EditedForm<Fields extends object> {
  /** The current values in the form. */
  shown: Fields;
  /**
   * The record as it was last loaded or saved. Where `shown` differs from it, the user made an
   * edit.
   */
  saved: Fields;
  /**
   * The values of a save whose response was lost. The server may have stored them. Forget them after
   * a successful save, or somebody else's change to the same value would look like this one.
   */
  sent?: Partial<Fields> | undefined;
}

/** Returns the fields that differ from an earlier state. The order of a list matters. */
function changedFields<Fields extends object>(fields: Fields, earlier: object): Partial<Fields> {
  const before = new Map<string, unknown>(Object.entries(earlier));
  const changes = Object.entries(fields).filter(
    ([name, value]) => JSON.stringify(value) !== JSON.stringify(before.get(name)),
  );
  return Object.fromEntries(changes) as Partial<Fields>;
}

export const hasChanged = (fields: object, earlier: object) =>
  Object.keys(changedFields(fields, earlier)).length > 0;

/**
 * The state that edits are compared with. It includes values of a lost save that the server did
 * store, because they are not changes by somebody else.
 */
function baselineOf<Fields extends object>(
  { saved, sent = {} }: EditedForm<Fields>,
  newest: Fields,
) {
  const notStored = changedFields(sent, newest);
  const stored = Object.entries(sent).filter(([name]) => !(name in notStored));
  return { ...saved, ...Object.fromEntries(stored) };
}

/** Moves the form to a newer record: unedited fields take the new values, and edits stay. */
export function rebaseForm<Form extends EditedForm<object>>(
  form: Form,
  newest: Form['saved'],
): Form {
  const edits = changedFields(form.shown, baselineOf(form, newest));
  return { ...form, shown: { ...newest, ...edits }, saved: newest };
}

/**
 * Returns the newer values of the fields that both the user and somebody else changed differently.
 */
export function conflictingFields<Fields extends object>(
  form: EditedForm<Fields>,
  newest: Fields,
): Partial<Fields> {
  const baseline = baselineOf(form, newest);
  const edits = changedFields(form.shown, baseline);
  const others = Object.entries(changedFields(newest, baseline));
  const conflicting = others.filter(
    ([name]) => name in edits && name in changedFields(edits, newest),
  );
  return Object.fromEntries(conflicting) as Partial<Fields>;
}
