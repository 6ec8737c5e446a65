const LIMPIA: readonly [RegExp, string | ((todo: string, a: string, b: string) => string)][] = [
  [/\(\(([^()]*)\)\/\(([^()]*)\)\)/g, (_, a, b) => `${junto(a)}/${junto(b)}`],
  [/\*\*\((\w+)\)/g, '**$1'],
  [/\(\(([^()]*)\)\)/g, '($1)'],
  [/unidad_percent/g, '%'],
  [/\*?unidad_/g, ' '],
];

const junto = (t: string): string => (/^[\w.\u0370-\u03ff]+$/.test(t.trim()) ? t.trim() : `(${t})`);

/** A field's text without the parentheses and marks that no person writes: ((20m)/(s)) is 20m/s. */
export function legible(txt: string): string {
  let actual = txt;
  for (let pasada = 0; pasada < 10; pasada++) {
    const limpio = LIMPIA.reduce((t, [re, por]) => t.replace(re, por as string), actual);
    if (limpio === actual) break;
    actual = limpio;
  }
  return actual;
}
