/** A sheet that is imported with the loader "file" stays a file: the import is its address. */
declare module '*.css' {
  const address: string;
  export default address;
}
