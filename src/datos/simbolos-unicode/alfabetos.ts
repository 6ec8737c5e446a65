/** A family of letters in one style: the first code of its alphabet, and the command that draws it in a formula. */
type Estilo = readonly [nombre: string, latinas: number, orden: string, griegas?: number, cifras?: number];

const ESTILOS: readonly Estilo[] = [
  ['negrita', 0x1d400, 'mathbf', 0x1d6a8, 0x1d7ce],
  ['cursiva', 0x1d434, 'mathit', 0x1d6e2],
  ['negrita cursiva', 0x1d468, 'boldsymbol', 0x1d71c],
  ['caligráfica', 0x1d49c, 'mathscr'],
  ['caligráfica negrita', 0x1d4d0, ''],
  ['gótica', 0x1d504, 'mathfrak'],
  ['gótica negrita', 0x1d56c, ''],
  ['de pizarra', 0x1d538, 'mathbb', undefined, 0x1d7d8],
  ['de palo seco', 0x1d5a0, 'mathsf', undefined, 0x1d7e2],
  ['de palo seco negrita', 0x1d5d4, '', 0x1d756, 0x1d7ec],
  ['de palo seco cursiva', 0x1d608, ''],
  ['de palo seco negrita cursiva', 0x1d63c, '', 0x1d790],
  ['de máquina', 0x1d670, 'mathtt', undefined, 0x1d7f6],
];

/** Letters that had a code before their alphabet did. */
const ANTES = new Map<number, string>(
  Object.entries({
    ℎ: 0x1d455,
    ℬ: 0x1d49d,
    ℰ: 0x1d4a0,
    ℱ: 0x1d4a1,
    ℋ: 0x1d4a3,
    ℐ: 0x1d4a4,
    ℒ: 0x1d4a7,
    ℳ: 0x1d4a8,
    ℛ: 0x1d4ad,
    ℯ: 0x1d4ba,
    ℊ: 0x1d4bc,
    ℴ: 0x1d4c4,
    ℭ: 0x1d506,
    ℌ: 0x1d50b,
    ℑ: 0x1d50c,
    ℜ: 0x1d515,
    ℨ: 0x1d51d,
    ℂ: 0x1d53a,
    ℍ: 0x1d53f,
    ℕ: 0x1d545,
    ℙ: 0x1d547,
    ℚ: 0x1d548,
    ℝ: 0x1d549,
    ℤ: 0x1d551,
  }).map(([signo, codigo]) => [codigo, signo]),
);

const LATINAS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz'];
const NOMBRES_GRIEGAS =
  'alfa beta gamma delta épsilon zeta eta theta iota kappa lambda mu nu xi ómicron pi rho sigma tau ípsilon phi ji psi omega'.split(
    ' ',
  );
const GRIEGAS = [
  ...NOMBRES_GRIEGAS.toSpliced(17, 0, 'theta, variante').map((n) => `${n} mayúscula`),
  'nabla',
  ...NOMBRES_GRIEGAS.toSpliced(17, 0, 'sigma final'),
  'derivada parcial',
  'épsilon lunar',
  'theta cursiva',
  'kappa cursiva',
  'phi cerrada',
  'rho cursiva',
  'pi cursiva',
];
const CIFRAS = 'cero uno dos tres cuatro cinco seis siete ocho nueve'.split(' ');

export interface Letra {
  signo: string;
  nombre: string;
  tex: string;
}

const signoDe = (codigo: number): string => ANTES.get(codigo) ?? String.fromCodePoint(codigo);

function deEstilo([estilo, latinas, orden, griegas, cifras]: Estilo): Letra[] {
  const tex = (dentro: string): string => {
    const soloMayusculas = orden === 'mathbb' || orden === 'mathscr';
    return orden && !(soloMayusculas && !/[A-Z]/.test(dentro)) ? `\\${orden}{${dentro}}` : '';
  };
  const fila = (desde: number, nombres: readonly string[], dentro: (i: number) => string): Letra[] =>
    nombres.map((nombre, i) => ({ signo: signoDe(desde + i), nombre: `${nombre} ${estilo}`, tex: dentro(i) }));
  return [
    ...fila(
      latinas,
      LATINAS.map((l) => (l < 'a' ? `${l} mayúscula` : l)),
      (i) => tex(LATINAS[i]!),
    ),
    ...(griegas ? fila(griegas, GRIEGAS, () => '') : []),
    ...(cifras ? fila(cifras, CIFRAS, (i) => tex(String(i))) : []),
  ];
}

/** The letters and figures that mathematics writes in styles of their own. */
export const alfabetos = (): Letra[] => ESTILOS.flatMap(deEstilo);
