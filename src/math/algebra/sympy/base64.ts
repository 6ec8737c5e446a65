/** The bytes of a base64 text. */
export function deBase64(texto: string): Uint8Array<ArrayBuffer> {
  const nativa = (Uint8Array as { fromBase64?(t: string): Uint8Array<ArrayBuffer> }).fromBase64;
  if (nativa) return nativa(texto);
  const crudo = atob(texto);
  const bytes = new Uint8Array(crudo.length);
  for (let i = 0; i < crudo.length; i++) bytes[i] = crudo.charCodeAt(i);
  return bytes;
}
