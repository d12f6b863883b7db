/** A font that is imported with the loader "file" stays a file: the import is its address. */
declare module '*.woff2' {
  const address: string;
  export default address;
}
