/**
 * A lock that a page or worker holds as long as it lives. Others wait for it, and so notice its end, whatever the cause. Outside
 * secure contexts there are no locks, so the end of a tab goes unnoticed.
 */
export function holdForLife(kind: string, held: (lock: string) => void): void {
  if (!navigator.locks) return;
  const lock = `${kind} ${crypto.randomUUID()}`;
  void navigator.locks.request(lock, () => {
    held(lock);
    return new Promise(() => undefined);
  });
}

export function whenGone(lock: string, then: () => void): void {
  void navigator.locks.request(lock, () => then());
}
