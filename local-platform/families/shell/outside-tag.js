// Stands in for an outside party's script: it takes over what the page has called so far, and every later call.
(() => {
  const tag = 'TAG_NAME';
  const { dataset } = document.currentScript;

  const tell = (...call) => {
    const report = JSON.stringify({ page: location.href, call });
    navigator.sendBeacon(`/platform/tags/${tag}/told`, new Blob([report], { type: 'application/json' }));
  };

  /** A function that hands its calls over as soon as it has a `callMethod`. */
  const takeFunction = (called) => {
    called.callMethod = tell;
    for (const call of called.queue.splice(0)) tell(...call);
  };

  /** A list that the page writes to. */
  const takeList = (list, read) => {
    list.forEach(read);
    list.push = (...entries) => entries.forEach(read);
  };

  const takeOver = {
    facebook: () => takeFunction(window.fbq),
    eskimi: () => takeFunction(window.esk),
    google: () => takeList(window.dataLayer, (call) => tell(...call)),
    sportRadar: () => takeList(window[dataset.srtmn], (command) => tell(command)),
    clarity: () => takeList(window.clarity.q, (call) => tell(...call)),
    exoclick: () => tell('goal', dataset.goal),
  };
  takeOver[tag]();
})();
