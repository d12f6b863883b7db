// A page is the browser's own business: without a network it says so itself, where a worker could only answer an error.
// What scripts ask for is the platform's: while the worker still fetches the files of the build, no bet waits for it.
addEventListener('fetch', (event) => {
  const { mode, destination } = event.request;
  if (mode === 'navigate' || !destination) event.stopImmediatePropagation();
});

importScripts('./ngsw-worker.js');
