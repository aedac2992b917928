const STYLE = `
  body { display: grid; place-content: center; gap: 16px; min-height: 90vh; margin: 0 24px; font: 16px/1.5 system-ui; text-align: center }
  button, input { padding: 12px 20px; border: 1px solid #64748b; border-radius: 8px; font: inherit }
`;
const SCRIPT = `
  const form = document.forms[0];
  const tell = (value) => parent.postMessage(JSON.stringify({ payload: { value } }), '*');
  form.addEventListener('submit', async (event) => {
    event.preventDefault();
    const reference = form.reference.value.trim();
    const headers = { 'content-type': 'application/json' };
    const answer = await fetch('/stand-in/checks', { method: 'POST', headers, body: JSON.stringify({ reference }) });
    document.querySelector('p').textContent = answer.ok ? 'Thank you. You have passed the check.' : 'This code is not valid.';
    if (answer.ok) tell('success');
  });
  form.refuse.addEventListener('click', () => {
    document.querySelector('p').textContent = 'We could not recognise you. Try again.';
    tell('failure');
  });
`;

const escape = (text: string) => text.replace(/[^\w-]/g, '');

/** Plays the page of an identity provider. Without a reference the client enters the short code. */
export const checkPage = (provider: string, reference?: string): string => `<!doctype html>
<html lang="en">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>${provider}</title>
  <style>${STYLE}</style>
  <h1>${provider}</h1>
  <p>This page stands in for the provider: no camera is used.</p>
  <form>
    <input name="reference" aria-label="Code" ${reference ? `type="hidden" value="${escape(reference)}"` : 'required'} />
    <button>Show document and face</button>
    <button type="button" name="refuse">Fail the check</button>
  </form>
  <script>${SCRIPT}</script>
</html>
`;
