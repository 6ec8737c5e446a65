// Types as the keyboard of a phone does: its keys have no names, and a word is a composition, written anew with every letter.

/** Whom the browser takes keys from: `cdp()` in a browser test, a session of the page's (`newCDPSession`) in `e2e`. */
export interface Teclado {
  send(metodo: string, datos: object): Promise<unknown>;
}

async function conTecla(teclado: Teclado, metodo: string, datos: object): Promise<void> {
  const tecla = { key: 'Unidentified', windowsVirtualKeyCode: 229 };
  await teclado.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...tecla });
  await teclado.send(metodo, datos);
  await teclado.send('Input.dispatchKeyEvent', { type: 'keyUp', ...tecla });
}

/** A word that nothing has ended yet. */
export async function compone(teclado: Teclado, palabra: string): Promise<void> {
  for (let i = 1; i <= palabra.length; i++) {
    const datos = { text: palabra.slice(0, i), selectionStart: i, selectionEnd: i };
    await conTecla(teclado, 'Input.imeSetComposition', datos);
  }
}

/** Whole words, and the signs between them, which are no compositions. */
export async function escribeConTelefono(teclado: Teclado, texto: string): Promise<void> {
  for (const parte of texto.match(/\p{L}+|\P{L}/gu) ?? []) {
    if (/\P{L}/u.test(parte)) {
      await conTecla(teclado, 'Input.insertText', { text: parte });
      continue;
    }
    await compone(teclado, parte);
    await teclado.send('Input.insertText', { text: parte });
  }
}
