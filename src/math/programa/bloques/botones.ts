/** What a field is for; a field may have several roles. */
export type Papel = 'cond' | 'linea' | 'valor' | 'caso' | 'rango' | 'texto';

/** `latex` null opens a text. A thin line stands between buttons of different groups. */
export type Boton = readonly [rotulo: string, latex: string | null, ayuda: string, grupo: string];

/**
 * Closes the list of every role in BOTONES; its separate group parts it from the buttons before
 * it.
 */
const TEXTO: Boton = ['" "', null, 'Un texto entre comillas; {x} pone dentro el valor de x', 'texto'];
/**
 * Offered for caso and rango, whose texts may be ranges; the two #? stand where a and b go.
 */
const RANGO: Boton = ['a..b', '#?\\ldots#?', 'Del primero al último, los dos incluidos', 'rango'];

/**
 * Shared whole by linea and valor. Buttons of one group must stay next to each other, since a
 * change of group between neighbours draws a line. In xⁿ and v[i], #@ stands where x or v goes and
 * #? where the exponent or index goes.
 */
const CUENTAS: readonly Boton[] = [
  ['a/b', '\\frac{#?}{#?}', 'Fracción', 'cuenta'],
  ['xⁿ', '#@^{#?}', 'Potencia', 'cuenta'],
  ['√', '\\sqrt{#?}', 'Raíz cuadrada', 'cuenta'],
  ['·', '\\cdot ', 'Por', 'cuenta'],
  ['mod', '\\bmod ', 'Resto de la división entera: 7 mod 3 es 1', 'entero'],
  ['⌊a/b⌋', '\\left\\lfloor\\frac{#?}{#?}\\right\\rfloor ', 'Cociente entero: cuántas veces cabe b en a', 'entero'],
  ['|x|', '\\left|#?\\right|', 'Valor absoluto', 'entero'],
  ['π', '\\pi ', 'Pi', 'entero'],
  ['[ ]', '\\left[#?\\right]', 'Un vector: [1, 2, 3]', 'lista'],
  ['v[i]', '#@\\left[#?\\right]', 'Un elemento de un vector; el primero es v[1]', 'lista'],
];

/**
 * The order matters: caso takes slice(2), which drops = and ≠ and keeps the four inequalities. An
 * entry added before < would shift what a case offers. A plain value in a case is already compared
 * with =, so it needs no button for that.
 */
const COMPARA: readonly Boton[] = [
  ['=', '=', 'Es igual a', 'compara'],
  ['≠', '\\ne ', 'Es distinto de', 'compara'],
  ['<', '<', 'Es menor que', 'compara'],
  ['>', '>', 'Es mayor que', 'compara'],
  ['≤', '\\le ', 'Es menor o igual que', 'compara'],
  ['≥', '\\ge ', 'Es mayor o igual que', 'compara'],
];

/** The insertion buttons of each role. */
export const BOTONES: Readonly<Record<Papel, readonly Boton[]>> = {
  cond: [
    ...COMPARA,
    ['a<x<b', '#?<#?<#?', 'Está entre dos valores', 'entre'],
    ['par', '#?\\bmod 2=0', 'Es par: al dividir entre 2 no sobra nada', 'entre'],
    ['∈', '\\in ', 'Está en el conjunto', 'entre'],
    ['∧', '\\land ', 'Y: se cumplen las dos', 'logica'],
    ['∨', '\\lor ', 'O: se cumple alguna', 'logica'],
    ['¬', '\\lnot ', 'No se cumple', 'logica'],
    TEXTO,
  ],
  linea: [[':=', '\\coloneq ', 'Guarda un valor en una variable: S := 0', 'asigna'], ...CUENTAS, TEXTO],
  valor: [...CUENTAS, TEXTO],
  caso: [[',', ',', 'Varios valores: 1, 2, 3', 'caso'], RANGO, ...COMPARA.slice(2), TEXTO],
  rango: [RANGO, ['[ ]', '\\left[#?\\right]', 'Un vector: [1, 2, 3]', 'lista'], TEXTO],
  texto: [TEXTO],
};
