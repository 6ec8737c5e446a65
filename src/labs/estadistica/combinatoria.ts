import { bigTex, fact, nCR, nCr, nPr, producto } from '../../math/estadistica/combinatoria';
import { TexFmt } from '../../math/formulas/texfmt';
import type { ChipLab, PasoLab, ResultadoLab } from '../../regions/lab';
import { tablaPascal } from '../comun/pascal';
import { conPlural } from '../comun/plural';
import type { EstadisticaLab } from '.';

const [MAX_N, MAX_R, MAX_TRIANGULO] = [170, 500, 12];
/** Products of more factors are not written out. */
const [MAX_FACTORES, MAX_FACTORIAL] = [6, 8];

/** What the formula abbreviates stands whole below it. */
const LARGO = 10n ** 24n;

interface Bloque {
  rot: string;
  cuenta: bigint;
  paso: PasoLab;
}

const frac = (a: string, b: string): string => `\\frac{${a}}{${b}}`;

function combinaciones(n: number, r: number): Bloque {
  const cuenta = nCr(n, r);
  const letras = `\\binom{${n}}{${r}}`;
  if (r > n) {
    return {
      rot: 'C(n, r)',
      cuenta,
      paso: {
        tex: `${letras} = 0`,
        nota: `r > n: no hay grupos de ${r} elementos entre ${n} (la fórmula con factoriales no se aplica).`,
      },
    };
  }
  return {
    rot: 'C(n, r)',
    cuenta,
    paso: {
      tex: `${letras} = ${frac('n!', 'r!\\,(n - r)!')} = ${frac(`${n}!`, `${r}! \\cdot ${n - r}!`)} = ${bigTex(cuenta)}`,
      nota: `Combinaciones (nCr): NO importa el orden. Elegir un comité de ${r} entre ${n}.`,
    },
  };
}

function variaciones(n: number, r: number): Bloque {
  const cuenta = nPr(n, r);
  if (r > n) {
    return {
      rot: 'V(n, r) = nPr',
      cuenta,
      paso: { tex: `V_{${n},${r}} = 0`, nota: 'r > n: no se pueden ordenar más elementos de los que hay.' },
    };
  }
  const factores = r > 0 && r <= MAX_FACTORES ? `${producto(n, r)} = ` : '';
  return {
    rot: 'V(n, r) = nPr',
    cuenta,
    paso: {
      tex: `V_{${n},${r}} = ${frac('n!', '(n - r)!')} = ${frac(`${n}!`, `${n - r}!`)} = ${factores}${bigTex(cuenta)}`,
      nota: `Variaciones (nPr; «permutaciones de n en r» en algunos libros): SÍ importa el orden. Podio de ${r} entre ${conPlural(n, 'corredor', 'corredores')}.`,
    },
  };
}

const BLOQUES: Readonly<Record<string, (n: number, r: number) => Bloque>> = {
  C: combinaciones,
  P: variaciones,
  VR: (n, r) => {
    const cuenta = BigInt(n) ** BigInt(r);
    return {
      rot: 'VR(n, r) = nʳ',
      cuenta,
      paso: {
        tex: `VR_{${n},${r}} = n^r = ${n}^{${r}} = ${bigTex(cuenta)}`,
        nota: `Con repetición y con orden: claves de ${conPlural(r, 'cifra')} con ${conPlural(n, 'símbolo')}.`,
      },
    };
  },
  CR: (n, r) => {
    const cuenta = nCR(n, r);
    return {
      rot: 'CR(n, r)',
      cuenta,
      paso: {
        tex: `CR_{${n},${r}} = \\binom{n + r - 1}{r} = \\binom{${n + r - 1}}{${r}} = ${bigTex(cuenta)}`,
        nota: `Con repetición y sin orden: ${conPlural(r, 'bola')} de helado entre ${conPlural(n, 'sabor', 'sabores')}.`,
      },
    };
  },
  F: (n) => {
    const cuenta = fact(n);
    const factores = n > 0 && n <= MAX_FACTORIAL ? `${producto(n, n)} = ` : '';
    return {
      rot: 'n!',
      cuenta,
      paso: {
        tex: `n! = ${n}! = ${factores}${bigTex(cuenta)}`,
        nota: 'Permutaciones de los n elementos: todas las maneras de ordenarlos.',
      },
    };
  },
};

const pascal = (n: number, r: number): Pick<ResultadoLab, 'tabla' | 'nota'> => ({
  tabla: tablaPascal(n, r),
  nota: 'Triángulo de Pascal: cada número es la suma de los dos de encima; la celda resaltada es C(n, r).',
});

/** The five classical counts. */
export function combinatoria(lab: EstadisticaLab): ResultadoLab {
  const [n, r, que] = [lab.entero('n'), lab.entero('r'), lab.val('que') || 'todo'];
  if (n < 0 || r < 0) throw new Error('n y r deben ser enteros no negativos.');
  if (n > MAX_N) throw new Error(`n! con n > ${MAX_N} no cabe ni en notación científica: usa n ≤ ${MAX_N}.`);
  if (r > MAX_R) throw new Error(`r hasta ${MAX_R} (con más, el número no cabe en pantalla).`);
  const uno = BLOQUES[que];
  const bloques = (uno ? [uno] : Object.values(BLOQUES)).map((f) => f(n, r));
  return {
    resultados: bloques.map(({ rot, cuenta }): ChipLab => ({ rot, tex: bigTex(cuenta), copia: String(cuenta) })),
    pasos: bloques.map(({ paso, cuenta }) => ({ ...paso, ...(cuenta >= LARGO && { txt: TexFmt.txt(cuenta) }) })),
    ...(n <= MAX_TRIANGULO && pascal(n, r)),
  };
}
