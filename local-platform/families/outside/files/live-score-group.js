/** Offers the second interface of the service of live scores: a group of widgets for one match. */
(() => {
  const view = import(new URL('../../match-view.js', document.currentScript.src));

  class WidgetGroup {
    #handlers = {};
    #isDestroyed = false;
    #stop;

    constructor(place, configuration, { eventId, language }) {
      if (!configuration) throw new Error('The group needs a configuration');
      void view.then(({ showMatch }) => {
        if (this.#isDestroyed) return;
        const report = (name) => () => this.#handlers[name]?.();
        const id = eventId.replace('m:', '');
        this.#stop = showMatch(place, id, language, { ready: report('load'), failed: report('error') });
      });
    }

    on(name, handler) {
      this.#handlers[name] = handler;
    }

    destroy() {
      this.#isDestroyed = true;
      this.#stop?.();
    }
  }

  window.STATSCOREWidgets = { WidgetGroup };
})();
