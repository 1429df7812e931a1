/** The fields of a form that differ from an earlier state of it. Lists count in their order. */
export function changedFields<Form extends object>(form: Form, earlier: Form): Partial<Form> {
  const before = new Map<string, unknown>(Object.entries(earlier));
  const changes = Object.entries(form).filter(
    ([name, value]) => JSON.stringify(value) !== JSON.stringify(before.get(name)),
  );
  return Object.fromEntries(changes) as Partial<Form>;
}

export const hasChanged = <Form extends object>(form: Form, earlier: Form) =>
  Object.keys(changedFields(form, earlier)).length > 0;
