/** A character that encloses, as \left and \right take it. */
export const DELIM: ReadonlyMap<string, string> = new Map([
  ['', '.'],
  ...[...'()[]/|'].map((c): [string, string] => [c, c]),
  ['{', '\\{'],
  ['}', '\\}'],
  ['∣', '|'],
  ['‖', '\\|'],
  ['∥', '\\|'],
  ['\\', '\\backslash '],
  ['⌊', '\\lfloor '],
  ['⌋', '\\rfloor '],
  ['⌈', '\\lceil '],
  ['⌉', '\\rceil '],
  ['<', '\\langle '],
  ['>', '\\rangle '],
  ['⟨', '\\langle '],
  ['⟩', '\\rangle '],
  ['\u2329', '\\langle '],
  ['\u3008', '\\langle '],
  ['\u232a', '\\rangle '],
  ['\u3009', '\\rangle '],
  ['↑', '\\uparrow '],
  ['↓', '\\downarrow '],
  ['↕', '\\updownarrow '],
]);

/** Pairs around a table that are an environment of their own. */
export const ENTORNOS: ReadonlyMap<string, string> = new Map([
  ['()', 'pmatrix'],
  ['[]', 'bmatrix'],
  ['||', 'vmatrix'],
  ['‖‖', 'Vmatrix'],
  ['{}', 'Bmatrix'],
  ['{', 'cases'],
]);

/** An accent, combining or not, and its command. */
export const ACENTO: ReadonlyMap<string, string> = new Map([
  ...Object.entries({
    '\\grave': '\u0300`',
    '\\acute': '\u0301´',
    '\\hat': '\u0302^ˆ',
    '\\tilde': '\u0303~˜',
    '\\bar': '\u0304¯ˉ',
    '\\overline': '\u0305‾',
    '\\breve': '\u0306˘',
    '\\dot': '\u0307˙',
    '\\ddot': '\u0308¨',
    '\\mathring': '\u030a˚',
    '\\check': '\u030cˇ',
    '\\overleftarrow': '\u20d6←',
    '\\vec': '\u20d7→',
    '\\dddot': '\u20db',
    '\\ddddot': '\u20dc',
    '\\overleftrightarrow': '\u20e1↔',
    '\\overleftharpoon': '\u20d0↼',
    '\\overrightharpoon': '\u20d1⇀',
    '\\not': '\u0338',
  }).flatMap(([orden, signos]) => [...signos].map((signo): [string, string] => [signo, orden])),
]);

/** Operators that grow with what they stand before. */
export const GRANDES = new Set('∑∏∐∫∬∭∮∯∰⋂⋃⋀⋁⨀⨁⨂⨄⨆');
