/** The package has types only for its other form, which cannot be cut to what is used. */
declare module 'leaflet/dist/leaflet-src.esm.js' {
  export * from 'leaflet';
}
