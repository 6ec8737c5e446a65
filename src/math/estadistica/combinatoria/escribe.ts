const CIFRAS = 24;

/** The digits in groups of three; of a long number its beginning, its end and how many they are. */
export function big(x: bigint | number): string {
  const s = String(x);
  if (s.length > CIFRAS) return `${s.slice(0, 6)}…${s.slice(-4)} (${s.length} cifras)`;
  const [, signo = '', cifras = ''] = /^(-?)(\d+)$/.exec(s) ?? ['', '', ''];
  return cifras.length < 5 ? s : signo + cifras.replace(/\B(?=(?:\d{3})+$)/g, '\u2009');
}

/** The same for formulas. */
export const bigTex = (x: bigint | number): string =>
  big(x)
    .replaceAll('\u2009', '\\,')
    .replace('…', '\\ldots ')
    .replace(/ \((.*)\)$/, '\\ (\\text{$1})');

/** n · (n − 1) · … with r factors. */
export const producto = (n: number, r: number): string => Array.from({ length: r }, (_, i) => n - i).join(' \\cdot ');
