/** A source and all that it imports as the text of one classic script. */
declare module '*?guion' {
  const texto: string;
  export default texto;
}
