import { motivoDe } from '../../../../kits/comun';
import { ErrorTexto } from '../lee/comillas';

/** What people write who know another language, or none, and how it is written here. */
const PISTAS: readonly [RegExp, (...grupos: string[]) => string][] = [
  [/^\s*(?:([^\s:=+]+)\s*:?=\s*)?([^\s:=+]+)\s*\+\+\s*$/, (_, x) => `Para sumar 1 escribe ${x} := ${x} + 1.`],
  [/^\s*([^\s:=+*/-]+)\s*([-+*/])=\s*(.+)$/, (x, op, y) => `Escribe ${x} := ${x} ${op} ${y}.`],
  [
    /^\s*([“"][^”"]*)([”"])\s*[,+]\s*([^"“]+?)\s*$/,
    (texto, _, valor) => `El valor va dentro del texto, entre llaves: "${texto!.slice(1)} {${valor}}".`,
  ],
  [/^[^"“]*;\s*$/, () => 'El punto y coma del final sobra.'],
  [/^\s*[^\s,:=()[\]]+\s*,[^:=]*:=|:=.*:=/, () => 'Da valor a una sola variable en cada renglón.'],
  [/^\s*([\d.]+)\s*:=\s*(\p{L}[\p{L}\d_]*)\s*$/u, (valor, x) => `El nombre va delante: ${x} := ${valor}.`],
  [/^[^:=]*[-+*/^][^:=]*:=/, () => 'Delante de «:=» va solo un nombre, por ejemplo x := 5.'],
  [/\/\(+\)|(?<![\p{L}\d_])\(\)/u, () => 'Queda un hueco vacío: escribe algo en él o bórralo.'],
  [/(\d{1,3})[.,\s]+(\d{3})\s*[.,]\s*(\d+)/, (a, b, c) => `Los miles van juntos, sin punto: ${a}${b}.${c}.`],
  [/\\?[$€]\s*(\d[\d.]*)/, (n) => `Escribe solo el número: ${n}.`],
  [/[<>=≤≥≠].*:\s*$/, () => 'Los dos puntos del final sobran.'],
  [
    /(?:^|[=≠(,])\s*['′‘’´`]\s*(\p{L}[^'′‘’´`]*?)\s*['′‘’´`]/u,
    (texto) => `Los textos van entre comillas dobles: "${texto}".`,
  ],
  [
    /^\s*(?:([^\s:=]+)\s*:=\s*)?\(?([^()[\]{}"“:=,]+(?:,[^()[\]{}"“:=,]+){2,})\)?\s*$/,
    (x, valores) => `Varios valores juntos van entre corchetes: ${x ? `${x} := ` : ''}[${valores!.trim()}].`,
  ],
  [
    /^\s*(?!\d+\s*,\s*\d+\s*$)([^"“,:=()[\]]+?)\s*,\s*([^"“,:=()[\]]+?)\s*$/,
    (x, y) => `Varios valores juntos van entre corchetes, [${x}, ${y}], o en un texto: "{${x}}, {${y}}".`,
  ],
];

const FLECHAS = [
  /^\s*(?<x>\p{L}[\p{L}\d_]*)\s*->\s*(?<v>[\d.]+)\s*$/u,
  /^\s*(?<v>[\d.]+)\s*->\s*(?<x>\p{L}[\p{L}\d_]*)\s*$/u,
];

/** 5 → x stores a value on a calculator: how it is written here. */
export function conFlecha(txt: string): string | null {
  const { x, v } = FLECHAS.map((re) => re.exec(txt)?.groups).find(Boolean) ?? {};
  return x ? `Para darle un valor escribe ${x} := ${v}.` : null;
}

const SIN_COMILLAS = 'Los textos van entre comillas: "Lunes". Con un texto no se hacen cuentas.';

const conPunto = (msg: string): string => (/[.?!…]$/.test(msg) ? msg : `${msg}.`);

/** What the user reads when a field is not understood: how it is written, where that can be told, else the reader's words. */
export function explica(txt: string, error: unknown): string {
  for (const [re, dice] of PISTAS) {
    const [todo, ...grupos] = re.exec(txt) ?? [];
    if (todo !== undefined) return dice(...grupos);
  }
  const msg = motivoDe(error);
  return /["“”«»]/.test(txt) && !(error instanceof ErrorTexto) ? `${conPunto(msg)} ${SIN_COMILLAS}` : msg;
}
