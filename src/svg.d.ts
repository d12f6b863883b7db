/** Drawings that a script brings along: `import drawing from './a.svg' with { loader: 'text' }`. */
declare module '*.svg' {
  const drawing: string;
  export default drawing;
}
