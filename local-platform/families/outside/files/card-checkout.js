/* Stands in for the checkout of a card-payment firm. It runs in a blank frame that the site lays over its page. */
(() => {
  const STYLE = `
    #visaNetJS { position: fixed; inset: 0; display: none; overflow: auto; font: 1rem/1.5 system-ui, sans-serif; color: #18211b }
    #visaNetJS form { box-sizing: border-box; display: grid; gap: .75rem; width: min(24rem, 100% - 2rem); margin: 10vh auto; padding: 1.5rem;
      border-radius: .75rem; background: #fff; box-shadow: 0 1rem 3rem #0006 }
    #visaNetJS h1 { margin: 0; font-size: 1.25rem; line-height: 1.3 } #visaNetJS p { margin: 0 }
    #visaNetJS b { font-size: 2rem; line-height: 1.2 }
    #visaNetJS button { min-height: 3rem; border: 0; border-radius: .5rem; background: #eceeeb; color: inherit; font: inherit; cursor: pointer }
    #visaNetJS button[value=pay] { background: #18211b; color: #fff }`;
  let settings;
  let layer;

  const add = (parent, name, text = '') => {
    const element = parent.appendChild(document.createElement(name));
    element.textContent = text;
    return element;
  };

  async function decide(decision) {
    if (decision === 'cancel') return settings.cancel();
    const answer = await fetch(`/platform/outside/payments/${settings.purchasenumber}/token`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ decision }),
    });
    const token = add(layer, 'input');
    token.type = 'hidden';
    token.name = 'transactionToken';
    token.value = await answer.json();
    location.href = settings.action;
  }

  window.VisanetCheckout = {
    configure(record) {
      settings = record;
      add(document.head, 'style', STYLE);
      layer = add(document.body, 'div');
      layer.id = 'visaNetJS';
    },
    async open() {
      const answer = await fetch(`/platform/outside/payments/${settings.purchasenumber}/checkout`);
      const { title, test, amount, decisions } = await answer.json();
      const form = add(layer, 'form');
      form.setAttribute('aria-label', title);
      add(form, 'h1', title);
      add(form, 'b', amount);
      add(form, 'p', test);
      for (const { decision, text } of decisions) {
        const button = add(form, 'button', text);
        button.value = decision;
        button.type = 'button';
        button.addEventListener('click', () => decide(decision));
      }
      form.querySelector('button').focus();
    },
  };
})();
