// Types as the keyboard of a phone does: its keys have no names, and a word is a composition, written anew with every letter.
import { cdp } from 'vitest/browser';

const envia = (metodo: string, datos: object): Promise<unknown> =>
  (cdp() as { send(m: string, p: object): Promise<unknown> }).send(metodo, datos);

async function conTecla(metodo: string, datos: object): Promise<void> {
  const tecla = { key: 'Unidentified', windowsVirtualKeyCode: 229 };
  await envia('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...tecla });
  await envia(metodo, datos);
  await envia('Input.dispatchKeyEvent', { type: 'keyUp', ...tecla });
}

/** A word that nothing has ended yet. */
export async function compone(palabra: string): Promise<void> {
  for (let i = 1; i <= palabra.length; i++) {
    await conTecla('Input.imeSetComposition', { text: palabra.slice(0, i), selectionStart: i, selectionEnd: i });
  }
}

/** Whole words, and the signs between them, which are no compositions. */
export async function escribeConTelefono(texto: string): Promise<void> {
  for (const parte of texto.match(/\p{L}+|\P{L}/gu) ?? []) {
    const palabra = /\p{L}/u.test(parte);
    if (palabra) await compone(parte);
    await (palabra ? envia : conTecla)('Input.insertText', { text: parte });
  }
}
