/*
 * Declares the tab of resistors in series, in parallel or mixed. The list in lista7 gives the
 * values, and the network in expr7 names them as R1, R2 and so on; the network and its examples
 * show in the mixed connection alone. An example writes its network always and its list just when
 * the present one is too short, and the marked example is found by comparing networks, whatever
 * the list.
 */
import { Resistencias } from '../../../math/circuito/resistencias';
import type { PestanaLab } from '../../../regions/lab/tipos';

/** A network, and the list for whoever has too few resistors. */
const EJEMPLOS: Readonly<Record<string, readonly [red: string, lista: string]>> = {
  a: ['R1 + (R2 ∥ R3)', '100; 220; 330'],
  b: ['(R1 + R2) ∥ R3', '100; 220; 330'],
  c: ['R1 ∥ R2 + R3 ∥ R4', '1k; 1k; 2,2k; 3,3k'],
  d: ['(R1 + R2 ∥ R3) ∥ R4', '100; 220; 330; 470'],
};

/**
 * Works while the user is still typing: a list that makes leeLista throw counts as 0, so an
 * example replaces it.
 */
function cuantas(lista: string): number {
  try {
    return Resistencias.leeLista(lista).length;
  } catch {
    // an unreadable list is as good as none
    return 0;
  }
}

export const serpar = {
  id: 'serpar',
  nombre: 'Serie y paralelo',
  ayuda:
    'Resistencias en serie, en paralelo o mezcladas: la equivalente, paso a paso, y lo que le toca a cada una. En una red mixta, + es en serie y ∥ (o //) en paralelo; ∥ va antes.',
  busca:
    'resistencia equivalente asociación de resistencias ley de ohm kirchhoff divisor de tensión corriente potencia',
  dibujo: 'plano',
  dibujoAntes: true,
  alto: true,
  campos: [
    {
      k: 'con7',
      rot: 'conexión',
      tipo: 'sel',
      def: 'mixta',
      opciones: [
        ['serie', 'en serie'],
        ['paralelo', 'en paralelo'],
        ['mixta', 'mixta'],
      ],
    },
    { k: 'V7', rot: 'tensión V (V)', def: 12 },
    {
      k: 'lista7',
      rot: 'resistencias R1, R2… (Ω)',
      tipo: 'txt',
      ancho: 'ancho',
      def: '100; 220; 330',
      ayuda: 'Separadas por «;»: 100; 220; 4,7k. Valen 4k7, 2M2 y 470R.',
    },
    {
      k: 'expr7',
      rot: 'red',
      tipo: 'txt',
      ancho: 'ancho',
      def: 'R1 + (R2 ∥ R3)',
      ayuda: '+ en serie, ∥ o // en paralelo, y paréntesis. Vale escribir valores en vez de nombres: 100 + 220 // 330.',
      si: (lab) => lab.val('con7') === 'mixta',
    },
    {
      k: 'ej7',
      rot: 'ejemplos',
      tipo: 'botones',
      ancho: 'largo',
      opciones: Object.entries(EJEMPLOS).map(([id, [red]]) => [id, red] as const),
      si: (lab) => lab.val('con7') === 'mixta',
      // Without its spaces, 'R1+(R2∥R3)' is still example a. A network written with // for ∥
      // matches none, as the symbols are compared as they stand.
      activo: (lab) => {
        const junto = (t: string): string => t.replace(/\s/g, '');
        return Object.keys(EJEMPLOS).find((id) => junto(EJEMPLOS[id]![0]) === junto(lab.val('expr7'))) ?? null;
      },
      alPulsar(lab, cual) {
        // A plain lookup would also find inherited names such as 'toString', which are no
        // examples.
        const ejemplo = Object.hasOwn(EJEMPLOS, cual) ? EJEMPLOS[cual] : undefined;
        if (!ejemplo) return null;
        const [red, lista] = ejemplo;
        // The network is replaced without asking, and so are its brackets and values; the names in
        // it need a list at least as long as the example's.
        lab.pon('expr7', red);
        // what the user typed survives where it is enough
        if (cuantas(lab.val('lista7')) < cuantas(lista)) lab.pon('lista7', lista);
        return `Ejemplo de red: ${red}`;
      },
    },
  ],
} as const satisfies PestanaLab;
