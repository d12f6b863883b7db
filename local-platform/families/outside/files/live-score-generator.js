/** Offers the first interface of the service of live scores: a generator that makes widgets by name. */
(() => {
  const view = import(new URL('../../match-view.js', document.currentScript.src));

  class Generator {
    #widgets = new Map();

    constructor({ authToken }) {
      if (!authToken) throw new Error('The generator needs a token');
    }

    create(place, name, eventId, configuration, { lang }) {
      if (!configuration) throw new Error('The widget needs a configuration');
      const report = (state) => () => dispatchEvent(new Event(`statscore.livematchpro.${name}.${state}`));
      let language = lang;
      let stop;
      let isRemoved = false;
      const widget = {
        setLang(code) {
          language = code;
          return widget;
        },
        async refresh() {
          const { showMatch } = await view;
          stop?.();
          if (!isRemoved)
            stop = showMatch(place, eventId, language, { ready: report('ready'), failed: report('error') });
        },
        remove() {
          isRemoved = true;
          stop?.();
        },
      };
      this.#widgets.set(name, widget);
      void widget.refresh();
    }

    get = (name) => this.#widgets.get(name);

    remove() {
      for (const widget of this.#widgets.values()) widget.remove();
      this.#widgets.clear();
    }
  }

  window.STATSCORE = { LSP: { Generator } };
})();
