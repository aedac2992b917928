/** Plays the bug-report service: it asks for the tester's words, and shows in the console what would be sent. */
{
  const options = { user: {}, hooks: {} };
  const dialog = document.createElement('dialog');
  dialog.setAttribute('aria-label', 'Report a fault');
  dialog.innerHTML = `<form method="dialog"><label>What went wrong? <textarea></textarea></label>
    <p></p><button value="send">Send</button> <button value="">Discard</button></form>`;
  dialog.onclose = async () => {
    const description = dialog.querySelector('textarea').value;
    if (dialog.returnValue) console.info('bug report', await options.hooks.beforeUpload({ session: { description } }));
    dialog.remove();
    options.hooks.afterClose();
  };
  globalThis.birdeatsbug = {
    setOptions: (wanted) => {
      Object.assign(options.user, wanted.user);
      Object.assign(options.hooks, wanted.hooks);
    },
    async trigger() {
      dialog.querySelector('p').textContent = `As ${options.user.email}`;
      document.body.append(dialog);
      dialog.returnValue = '';
      dialog.showModal();
      await options.hooks.afterTrigger();
    },
  };
}
