/** A match on its pitch, following what the platform says of it: what the outside services of matches would draw. */
const CATALOGUE = new URL('../catalogue/events/', import.meta.url);
const TEXTS = {
  en: { Undisputed: 'Not started', Started: 'In play', Finished: 'Over', goals: 'Goals' },
  fr: { Undisputed: 'À venir', Started: 'En direct', Finished: 'Terminé', goals: 'Buts' },
};

/** How many are followed now. Tests read it: a site that closes a view must end it too. */
globalThis.runningMatchViews = 0;

/** Draws the match into the place until the answered function is called. */
export function showMatch(place, id, language, { ready, failed } = {}) {
  const texts = TEXTS[language] ?? TEXTS.en;
  const view = document.createElement('div');
  view.lang = language;
  view.style.cssText = `display:grid;align-content:center;justify-items:center;gap:.25rem;min-height:11rem;padding:1rem;
    color:#fff;font-weight:600;text-align:center;background:#23573b;background:repeating-linear-gradient(90deg,#23573b 0 12%,#28613f 0 24%);`;
  place.append(view);
  globalThis.runningMatchViews++;
  let isShown = false;
  let timer;

  async function draw() {
    try {
      const answer = await fetch(new URL(`${id}/head`, CATALOGUE), { headers: { 'Accept-Language': language } });
      if (!answer.ok) throw new Error(`no match ${id}`);
      const match = await answer.json();
      if (!view.isConnected) return;
      const lines = [
        texts[match.state] ?? match.state,
        `${match.homeTeamName} ${match.homeTeamScore ?? ''} - ${match.awayTeamScore ?? ''} ${match.awayTeamName}`,
        match.data?.eventTime ?? '',
        match.goals?.length ? `${texts.goals}: ${match.goals.map(({ player }) => player).join(', ')}` : '',
      ];
      view.replaceChildren(
        ...lines.filter(Boolean).map((line) => Object.assign(document.createElement('span'), { textContent: line })),
      );
      if (!isShown) ready?.();
      isShown = true;
    } catch {
      if (!view.isConnected) return;
      if (!isShown) return failed?.();
    }
    timer = setTimeout(draw, 2000);
  }

  void draw();
  let isRunning = true;
  return () => {
    if (!isRunning) return;
    isRunning = false;
    clearTimeout(timer);
    view.remove();
    globalThis.runningMatchViews--;
  };
}
