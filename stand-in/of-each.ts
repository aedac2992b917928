/** Makes something for each client, or whoever else owns one, when it is first asked for, and keeps it. */
export function ofEach<Owner extends object, Kept>(make: (owner: Owner) => Kept): (owner: Owner) => Kept {
  const kept = new Map<Owner, Kept>();
  return (owner) => {
    const own = kept.get(owner) ?? make(owner);
    kept.set(owner, own);
    return own;
  };
}
