/** What an embellishment puts before and after its character, by its code. */
export const ADORNOS: ReadonlyMap<number, readonly [antes: string, despues: string]> = new Map([
  [2, ['\\dot{', '}']],
  [3, ['\\ddot{', '}']],
  [4, ['\\dddot{', '}']],
  [5, ['', "'"]],
  [6, ['', "''"]],
  [7, ['{}^{\\backprime}', '']],
  [8, ['\\tilde{', '}']],
  [9, ['\\hat{', '}']],
  [10, ['\\not{', '}']],
  [11, ['\\vec{', '}']],
  [12, ['\\overleftarrow{', '}']],
  [13, ['\\overleftrightarrow{', '}']],
  [14, ['\\overrightharpoon{', '}']],
  [15, ['\\overleftharpoon{', '}']],
  [17, ['\\bar{', '}']],
  [18, ['', "'''"]],
  [19, ['\\overset{\\frown}{', '}']],
  [20, ['\\overset{\\smile}{', '}']],
  [24, ['\\ddddot{', '}']],
]);

/** Spanish names that LaTeX has no command for. */
export const CON_NOMBRE: ReadonlySet<string> = new Set('sen tg ctg arcsen arctg senh cosec'.split(' '));

/** The delimiters of each template that encloses. */
export const VALLAS: ReadonlyMap<number, readonly [abre: string, cierra: string]> = new Map([
  [0, ['\\langle ', '\\rangle ']],
  [1, ['(', ')']],
  [2, ['\\{', '\\}']],
  [3, ['[', ']']],
  [4, ['|', '|']],
  [5, ['\\|', '\\|']],
  [6, ['\\lfloor ', '\\rfloor ']],
  [7, ['\\lceil ', '\\rceil ']],
  [8, ['[', '[']],
  [9, [']', ']']],
  [10, [']', '[']],
  [11, ['[', ')']],
  [12, ['(', ']']],
]);

const POR_SIGNO: readonly (readonly [signos: string, latex: string])[] = [
  ['()[]/', ''],
  ['{', '\\{'],
  ['}', '\\}'],
  ['|∣\uec07\uec08', '|'],
  ['‖∥\uec09\uec0a', '\\|'],
  ['⟨〈\u2329<', '\\langle '],
  ['⟩〉\u232a>', '\\rangle '],
  ['⌊\uf8f0', '\\lfloor '],
  ['⌋\uf8fb', '\\rfloor '],
  ['⌈\uf8ee', '\\lceil '],
  ['⌉\uf8f9', '\\rceil '],
];

/** A character that encloses, as a delimiter. */
export const SIGNOS_VALLA: ReadonlyMap<string, string> = new Map(
  POR_SIGNO.flatMap(([signos, latex]) => [...signos].map((c): [string, string] => [c, latex || c])),
);

/** Templates of operators with limits. */
export const OPERADORES: ReadonlyMap<number, string> = new Map([
  [21, '\\int'],
  [22, '\\iint'],
  [23, '\\iiint'],
  [24, '\\oint'],
  [25, '\\oiint'],
  [26, '\\oiiint'],
  [29, '\\sum'],
  [30, '\\sum'],
  [31, '\\prod'],
  [32, '\\prod'],
  [33, '\\coprod'],
  [34, '\\coprod'],
  [35, '\\bigcup'],
  [36, '\\bigcup'],
  [37, '\\bigcap'],
  [38, '\\bigcap'],
  [42, '\\int'],
  [43, '\\sum'],
]);

/** What the character of an operator may put in place of its template's own. */
export const GRANDES: ReadonlySet<string> = new Set(
  '\\sum \\prod \\coprod \\int \\iint \\iiint \\oint \\bigcup \\bigcap'.split(' '),
);

/** Characters with which a drawing builds fences, operators and roots. */
export const PIEZAS: ReadonlySet<string> = new Set(
  '()[]{}|∣‖∥⟨⟩〈〉\u2329\u232a⌊⌋⌈⌉⎛⎜⎝⎞⎟⎠⎡⎢⎣⎤⎥⎦⎧⎨⎩⎪⎫⎬⎭⎮⏐⎯‾⌠⌡∫∬∭∮∑∏∐⋃⋂∪∩√',
);
