/** What takes the events: `cdp` of Vitest, or a session of Playwright's. */
type Sesion = () => { send(metodo: never, datos: never): Promise<unknown> };

/** The keyboard of a phone: its keys have no names, and a word is a composition, written anew with every letter. */
export function tecladoDeTelefono(sesion: Sesion) {
  const envia = (metodo: string, datos: object) => sesion().send(metodo as never, datos as never);

  async function conTecla(metodo: string, datos: object): Promise<void> {
    const tecla = { key: 'Unidentified', windowsVirtualKeyCode: 229 };
    await envia('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...tecla });
    await envia(metodo, datos);
    await envia('Input.dispatchKeyEvent', { type: 'keyUp', ...tecla });
  }

  /** A word that nothing has ended yet. */
  async function compone(palabra: string): Promise<void> {
    for (let i = 1; i <= palabra.length; i++) {
      await conTecla('Input.imeSetComposition', { text: palabra.slice(0, i), selectionStart: i, selectionEnd: i });
    }
  }

  /** Whole words, and the signs between them, which are no compositions. */
  async function escribe(texto: string): Promise<void> {
    for (const parte of texto.match(/\p{L}+|\P{L}/gu) ?? []) {
      const palabra = /\p{L}/u.test(parte);
      if (palabra) await compone(parte);
      await (palabra ? envia : conTecla)('Input.insertText', { text: parte });
    }
  }

  return { compone, escribe };
}
