/** Offers the calls of the captcha service that works unseen. */
(() => {
  const tokens = new URL('captcha-tokens', document.currentScript.src);
  window.grecaptcha = {
    ready: (callback) => setTimeout(callback),
    execute: async (siteKey, { action }) => {
      if (!siteKey || !action) throw new Error('The site key and the action are needed');
      return (await fetch(tokens, { method: 'POST' })).json();
    },
  };
})();
