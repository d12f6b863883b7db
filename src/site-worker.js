// A page is the browser's own business: without a network it says so itself, where a worker could only answer an error.
addEventListener('fetch', (event) => {
  if (event.request.mode === 'navigate') event.stopImmediatePropagation();
});

importScripts('./ngsw-worker.js');
