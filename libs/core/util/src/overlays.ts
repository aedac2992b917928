interface Overlay {
  dismiss(): Promise<unknown>;
}

/** Closes modals, popovers and action sheets from the top down, before a navigation that must leave none open. */
export async function closeAllOverlays(top: Overlay | undefined, getTop: () => Promise<Overlay | undefined>): Promise<void> {
  for (let closed: Overlay | undefined; top && top !== closed; top = await getTop()) {
    closed = top;
    await top.dismiss();
  }
}
