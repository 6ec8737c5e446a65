/** What people write who know another language, or none, and how it is written here. */
const PISTAS: readonly [RegExp, (...grupos: string[]) => string][] = [
  [/^\s*(?:([^\s:=+]+)\s*:?=\s*)?([^\s:=+]+)\s*\+\+\s*$/, (_, x) => `Para sumar 1 escribe ${x} := ${x} + 1.`],
  [/^\s*([^\s:=+*/-]+)\s*([-+*/])=\s*(.+)$/, (x, op, y) => `Escribe ${x} := ${x} ${op} ${y}.`],
  [
    /^\s*([“"][^”"]*)([”"])\s*[,+]\s*([^"“]+?)\s*$/,
    (texto, _, valor) => `El valor va dentro del texto, entre llaves: "${texto!.slice(1)} {${valor}}".`,
  ],
  [/^[^"“]*;\s*$/, () => 'El punto y coma del final sobra.'],
  [/^\s*[^\s,:=()[\]]+\s*,[^:=]*:=/, () => 'Da valor a una sola variable en cada renglón.'],
];

const SIN_COMILLAS = 'Los textos van entre comillas: "Lunes". Con un texto no se hacen cuentas.';

const conPunto = (msg: string): string => (/[.?!…]$/.test(msg) ? msg : `${msg}.`);

/** What the user reads when a field is not understood: how it is written, where that can be told, else the reader's words. */
export function explica(txt: string, msg: string): string {
  for (const [re, dice] of PISTAS) {
    const [todo, ...grupos] = re.exec(txt) ?? [];
    if (todo !== undefined) return dice(...grupos);
  }
  return /["“”«»]/.test(txt) && !/comillas|llave/i.test(msg) ? `${conPunto(msg)} ${SIN_COMILLAS}` : msg;
}
