/** Offers the calls of the service that draws a live match on a pitch. It finds its places in the page by itself. */
(() => {
  const { language } = window.SIR.o;
  const view = import(new URL('../../match-view.js', document.currentScript.src));
  const shown = new Map();

  function drop(place) {
    shown.get(place)?.stop();
    shown.delete(place);
  }

  async function check() {
    const { showMatch } = await view;
    for (const place of document.querySelectorAll('[data-sr-widget="match.lmt"]')) {
      const id = place.dataset.srMatchId;
      if (shown.get(place)?.id === id) continue;
      drop(place);
      shown.set(place, { id, stop: showMatch(place, id, language) });
    }
  }

  window.SIR = (command, place) => {
    if (command === 'check') void check();
    if (command === 'removeWidget') drop(place);
  };
})();
