/** Plays the page of a payment provider. */
export const payPage = `<!doctype html>
<html lang="en">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>Payment provider</title>
  <style>
    body { display: grid; place-content: center; gap: 16px; min-height: 90vh; margin: 0 24px; font: 16px/1.5 system-ui; text-align: center }
    button, input { padding: 12px 20px; border: 1px solid #64748b; border-radius: 8px; font: inherit }
  </style>
  <h1>Payment provider</h1>
  <p>This page stands in for the provider: no money moves outside this machine.</p>
  <form>
    <input name="amount" aria-label="Amount" inputmode="decimal" value="100" />
    <button>Pay</button>
    <button type="button" name="cancel">Cancel</button>
  </form>
  <script>
    const form = document.forms[0];
    const tell = (value) => parent.postMessage(JSON.stringify({ payload: { value } }), '*');
    form.addEventListener('submit', async (event) => {
      event.preventDefault();
      form.elements[1].disabled = true;
      const body = { ...Object.fromEntries(new URLSearchParams(location.search)), amount: form.amount.value };
      const headers = { 'content-type': 'application/json' };
      const answer = await fetch('/stand-in/pay', { method: 'POST', headers, body: JSON.stringify(body) });
      tell(answer.ok ? 'success' : 'failure');
    });
    form.cancel.addEventListener('click', () => tell('cancelled'));
  </script>
</html>`;
