/** A list becomes one part for each element; undefined members are left out. */
export function createFormData(members: Record<string, unknown>): FormData {
  const body = new FormData();
  for (const [name, value] of Object.entries(members)) {
    if (value === undefined) continue;
    for (const part of Array.isArray(value) ? value : [value]) body.append(name, part);
  }
  return body;
}
