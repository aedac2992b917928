/** Brings an outside script into the page. After a failure nothing of it is left, and it can be tried again. */
export function loadScript(address: string): Promise<void> {
  const script = document.createElement('script');
  script.src = address;
  return new Promise((resolve, reject) => {
    script.onload = () => resolve();
    script.onerror = () => {
      script.remove();
      reject(new Error(`No script came from ${address}`));
    };
    document.head.append(script);
  });
}
