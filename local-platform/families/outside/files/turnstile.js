/** Offers the calls of the captcha service that draws a widget. Every challenge passes after a moment. */
(() => {
  const script = document.currentScript;
  const tokens = new URL('captcha-tokens', script.src);
  const widgets = new Map();

  async function challenge(widget) {
    widget.box.textContent = 'Checking that you are a person …';
    widget.response = undefined;
    const token = await (await fetch(tokens, { method: 'POST' })).json();
    if (!widget.box.isConnected) return;
    widget.box.textContent = 'Checked: you are a person';
    widget.response = token;
    widget.options.callback?.(token);
  }

  window.turnstile = {
    ready(callback) {
      if (script.async || script.defer) throw new Error('ready() needs a script that is neither async nor deferred');
      setTimeout(callback);
    },
    render(container, options) {
      const place = typeof container === 'string' ? document.querySelector(container) : container;
      if (!place || !options.sitekey) throw new Error('The widget needs a place and a site key');
      const box = document.createElement('div');
      box.style.cssText = 'width:300px;max-width:100%;padding:20px;border:1px solid #ccc;background:#fff;color:#222';
      box.setAttribute('role', 'status');
      place.append(box);
      const id = `widget-${widgets.size}`;
      const widget = { box, options, response: undefined };
      widgets.set(id, widget);
      void challenge(widget);
      return id;
    },
    reset: (id) => void challenge(widgets.get(id)),
    remove: (id) => {
      widgets.get(id)?.box.remove();
      widgets.delete(id);
    },
    getResponse: (id) => widgets.get(id)?.response,
  };
})();
