import { describe, expect, test } from 'vitest';
import { alPedir } from '../../torv';
import type { Valor } from '../evaluador/valores';
import { isQuantity } from '../evaluador/valores';
import { parse } from '../lenguaje/sentencia';
import type { Sentencia } from '../lenguaje/tipos';
import { scalar } from '../unidades/magnitud';
import { isUnit } from '../unidades/registro';
import { Graph } from './grafo';
import type { EspecGrafo, FuncionCalculo, Posicion, Resultado } from './tipos';

/** A program that defines two names, the second from a name that it may read: "@p q r". */
function programa(texto: string): EspecGrafo {
  const [p, q, r] = texto.slice(1).split(' ');
  const evalFn: FuncionCalculo = (ambito) => {
    const leido = ambito.get(r!);
    return { value: scalar(1), valores: { [p!]: scalar(1), [q!]: isQuantity(leido) ? leido : scalar(2) } };
  };
  return { evalFn, posibles: [r!], writes: [p!, q!] };
}

/** A formula as its region registers it. */
function formula(g: Graph, texto: string): EspecGrafo {
  if (texto.startsWith('@')) return programa(texto);
  const lee = (): Sentencia => {
    try {
      return parse(texto, { isFunction: (n) => g.isFunction(n), isUnit });
    } catch {
      return { type: 'empty' };
    }
  };
  return { statement: lee(), reanaliza: lee };
}
const pon = (g: Graph, id: string, texto: string, order?: Posicion) => g.set(id, { ...formula(g, texto), order });

/** A sheet with one formula per line, each named by a letter: a, b, c… */
function hoja(...textos: string[]): Graph {
  const g = new Graph();
  textos.forEach((t, i) => void pon(g, String.fromCharCode(97 + i), t, [100 * i, 0]));
  g.recompute();
  return g;
}
const numero = (v: Valor | undefined): unknown => (isQuantity(v) ? Number(v.si.toPrecision(12)) : v);
const que = (g: Graph, id: string): unknown => {
  const r = g.nodes.get(id)!.result!;
  return r.error ?? numero(r.value);
};

test('a change recalculates what reads it, and nothing else', () => {
  const g = hoja('v := 3 m/s', '2 s * v =', 'w := 1');
  expect(que(g, 'b')).toBe(6);
  const oidos: string[] = [];
  g.subscribe((id) => oidos.push(id));
  pon(g, 'a', 'v := 5 m/s');
  expect([...g.recompute()]).toEqual(['a', 'b']);
  expect(oidos).toEqual(['a', 'b']);
  expect(que(g, 'b')).toBe(10);
  expect(g.recompute().size).toBe(0);
});

test('what a measure is read as follows what the names above measure, and new ones', () => {
  const g = hoja('h := 3 m', 'b := 24\u2009m^2/h', 'w := 5\u2009a');
  const vale = (id: string) => numero(g.nodes.get(id)!.result!.value);
  const antes = vale('b');
  pon(g, 'a', 'h := 6 m');
  g.recompute();
  const alDoble = vale('b');
  pon(g, 'a', 'h := 3 s');
  pon(g, 'z', 'a := 7', [50, 0]);
  g.recompute();
  expect([antes, alDoble, vale('b'), vale('c')]).toEqual([8, 4, numero(scalar(24 / 3600)), 35]);
});

test('a sum follows the list x and the variables y_1, y_2', () => {
  const g = hoja('x := [1, 2, 6]', 'y_2 := 1', 'Sum(x_i, i, 1, 3) =', 'Sum(y_i, i, 2, 2) =', 'Sigmax =', 'Sum(2x_i) =');
  pon(g, 'a', 'x := [1, 2, 7]');
  pon(g, 'b', 'y_2 := 5');
  g.recompute();
  expect(['c', 'd', 'e', 'f'].map((id) => que(g, id))).toEqual([10, 5, 10, 20]);
});

test('a definition is seen by what comes after it', () => {
  const g = hoja('x := 5', 'x =', 'x := x*2', 'x =');
  expect([que(g, 'b'), que(g, 'd')]).toEqual([5, 10]);
  pon(g, 'e', 'y =', [0, 50]);
  pon(g, 'f', 'y := ((3 m)/(s))', [0, 90]);
  g.recompute();
  expect(que(g, 'e')).toBe(
    '«y» está definido más abajo, en la región «y := 3 m/s»: las definiciones valen de arriba hacia abajo. Mueve esta región debajo de esa definición, o la definición encima.',
  );
  // «sin» is another word in Spanish
  pon(g, 'f', 'y := 3*sin(1)', [0, 90]);
  g.recompute();
  expect(que(g, 'e')).toContain('en la región «y := 3 sen(1)»');
  // whoever calls a function, it is the function that has to move
  const q = hoja('q(x) := a*x', 'a := 2', 'q(3) =');
  expect(que(q, 'c')).toContain('Mueve la función «q» debajo de esa definición');
  // a unit is no definition to come
  expect(que(hoja('5 N*((m^2)/(kg^2)) =', 'm := 2 kg'), 'a')).toBe(5);
  expect(que(hoja('m := 100 mg', 'm/(50 mg) =', 'g := 9.8 m/s^2'), 'b')).toBe(2);
  // The message quotes the definition, so a change of it is a change of the message.
  pon(g, 'f', 'y := 4 m/s');
  g.recompute();
  expect(que(g, 'e')).toContain('y := 4 m/s');
  g.move('e', 5, 120);
  g.recompute();
  expect(que(g, 'e')).toBe(4);
});

test('what comes further down changes no datum above, nor the numbers of mathematics', () => {
  const de = (texto: string): string[] => texto.split(', ').map((dato) => dato.replace(' ', '\u2009'));
  const datos = [
    ...de('5 Ω*m, 5 kΩ*A, 5 V*s, 5 A*m^2, 5 C*m, 5 T*m^2, 5 Pa*s, 5 eV*s, 5 atm*L, 5 kgf*m, 5 N*m^2/C^2, 5 J/(mol*K)'),
    ...de('20 Nm, 3 Ns, 0.8 W/(m*K), 5 m/s^2, 5 kW*h, 2*e^(-3), ln(e), 3+2i, 2pi*5, 20 cm*pi*1500 rpm'),
    ...['0.8W/(m*K)', '6N/(A*m)', '0.8W/m^2K', '20Nm'],
  ].map((dato, i) => `q_${i} := ${dato}`);
  for (const arriba of [[], ['W := 400 J', 'm := 3 kg', 's := 5 m'], ['N := 5 N', 'A := 2 m^2', 'c := x*y']]) {
    const valores = (...abajo: string[]) => {
      const g = hoja(...arriba, ...datos, ...abajo);
      const nodos = [...g.nodes.values()].slice(arriba.length, arriba.length + datos.length);
      return nodos.map(({ result }) => result!.error ?? result!.value);
    };
    const antes = valores();
    expect(antes.filter((v) => !v || typeof v === 'string')).toEqual([]);
    for (const letra of 'ACHJKLNTVWeghikmps') expect(valores(`${letra} := 7`), letra).toEqual(antes);
    expect(valores('pi := 3', 'm := q_0*3')).toEqual(antes);
  }
});

test('further down a function of the same name counts, and a value does not', () => {
  const g = hoja('m := media(2, 4)', 'max(2, 4) =', 'media := m + 1', 'max(x) := x^2');
  expect([que(g, 'a'), que(g, 'c')]).toEqual([3, 4]);
  expect(que(g, 'b')).toContain('«max» está definido más abajo');
});

test('a region between two rows unites them', () => {
  const g = new Graph();
  pon(g, 'def', 'x := 7', [100, 300]);
  pon(g, 'lee', 'x =', [120, 0]);
  g.recompute();
  expect(que(g, 'lee')).toBe(7);
  pon(g, 'medio', '1', [110, 600]);
  g.recompute();
  expect(que(g, 'lee')).toContain('más abajo');
  expect(numero(g.evalAt([111, 700], 'x + t', { t: g.evalAt([0, 0], '2') }))).toBe(9);
  g.remove('medio');
  g.recompute();
  expect(que(g, 'lee')).toBe(7);
});

describe('circles', () => {
  test('each member tells the circle, its readers inherit it, and breaking it heals all', () => {
    const g = hoja('a := b + 1', 'b := a + 1', 'a + 1 =');
    const { result } = g.nodes.get('a')!;
    expect(result).toMatchObject({ kind: 'ciclo', writes: 'a', display: null });
    expect(result!.error).toMatch(/^Dependencia circular: (a → b → a|b → a → b)\. /);
    expect(que(g, 'c')).toMatch(/^«a» no se pudo calcular: Dependencia circular/);
    expect(g.nodes.get('c')!.result!.dependencyError).toBe(true);
    pon(g, 'a', 'a := 1');
    g.recompute();
    expect(['a', 'b', 'c'].map((id) => que(g, id))).toEqual([1, 2, 2]);
  });

  test('units of numbers make none, whatever is called like them further down', () => {
    const g = hoja('v := 25 m/s', 't := ((4s)/(2))', 's := v*t', 'g := 9.8 m/s^2', 'h := g*s');
    expect(['a', 'b', 'c', 'd'].map((id) => que(g, id))).toEqual([25, 2, 50, expect.anything()]);
    expect(que(hoja('m := 2 t', 't := m*3'), 'b')).toBe(6000);
    // a letter by itself is the variable
    expect(que(hoja('t := s/2', 's := 2t'), 'a')).toContain('Dependencia circular');
  });

  test('possible reads make none', () => {
    const g = new Graph();
    g.set('p', { evalFn: () => ({ value: undefined }), posibles: ['y'], writes: 'tiro', order: [0, 0] });
    pon(g, 'q', 'y := tiro + 1', [50, 0]);
    g.recompute();
    expect(g.nodes.get('p')!.result!.kind).toBe('custom');
  });
});

test('what a formula reads without saying so recalculates it too', () => {
  const g = hoja('m := 2', 'n := 3', 'x := mn', '90 = m');
  expect(que(g, 'c')).toBe(6);
  pon(g, 'b', 'n := 5');
  expect([...g.recompute()]).toContain('c');
  expect(que(g, 'c')).toBe(10);
  pon(g, 'a', 'm := 4');
  expect([...g.recompute()]).toContain('d');
  // what stands behind «=» may be the other side of an equality
  const k = hoja('m := 2', 'g := 3', '{6} = mg');
  pon(k, 'b', 'g := 4');
  expect([...k.recompute()]).toContain('c');
});

test('a new function changes how the other formulas are read', () => {
  const g = hoja('y := g(3)', 'z := g(3, 4)');
  g.set('f', { ...formula(g, 'g(x) := x^2'), order: [-100, 0] });
  g.recompute();
  expect(que(g, 'a')).toBe(9);
  expect(que(g, 'b')).toContain('espera 1 argumento');
  pon(g, 'f', 'g := 4');
  g.recompute();
  expect(que(g, 'a')).toBe(12);
});

test('functions: a copy keeps its own scope, a call to itself ends in words, a built-in name may be taken', () => {
  const g = hoja('k := 2', 'f(x) := k*x', 'k := 5', 'w := f', 'f(3) =', 'r(n) := r(n - 1)', 'r(3) =');
  expect(que(g, 'e')).toBe(6);
  expect(que(g, 'g')).toContain('demasiado profunda');
  const m = hoja('max(3, 4) =', 'max(x) := 10*x', 'max(3) =');
  expect(que(m, 'a')).toContain('más abajo');
  pon(m, 'b', 'max(x) := 20*x');
  m.recompute();
  expect(que(m, 'c')).toBe(60);
});

test('several names from one region, a failing listener, a failing region', () => {
  const g = new Graph();
  const uno = hoja('1').nodes.get('a')!.result!.value!;
  const dos = hoja('2').nodes.get('a')!.result!.value!;
  g.set('s', { evalFn: () => ({ value: uno, valores: { p: uno, q: dos } }), writes: ['p', 'q', 'r'], order: [0, 0] });
  pon(g, 't', '100p + 10q + r =', [50, 0]);
  g.set('roto', {
    evalFn: () => {
      throw new Error('se rompió');
    },
    writes: 'z',
    order: [80, 0],
  });
  g.recompute();
  expect(que(g, 't')).toBe(121);
  expect(g.definitions().map((d) => [d.name, numero(d.value), d.error])).toEqual([
    ['p', 1, null],
    ['q', 2, null],
    ['r', 1, null],
    ['z', undefined, 'se rompió'],
  ]);
});

test('a region tells why one of its names has no value; a Greek letter and its name are one', () => {
  const g = new Graph();
  const dos = scalar(2);
  let w = dos;
  g.set('hoja', {
    evalFn: () => ({ valores: { ω: w }, errores: { t: 'la celda B2 ya no existe' } }),
    writes: ['ω', 't'],
    order: [0, 0],
  });
  pon(g, 'a', '20 t =', [50, 0]);
  pon(g, 'b', '3 omega =', [100, 0]);
  pon(g, 'c', 'ω =', [150, 0]);
  pon(g, 'k', 'k := 2', [60, 0]);
  pon(g, 'p', 'ωk =', [170, 0]);
  g.recompute();
  expect(['a', 'b', 'c'].map((id) => que(g, id))).toEqual(['«t» no se pudo calcular: la celda B2 ya no existe', 6, 2]);
  expect(g.definitions().map((d) => [d.name, d.error])).toEqual([
    ['omega', null],
    ['t', 'la celda B2 ya no existe'],
    ['k', null],
  ]);
  w = scalar(5);
  g.dirty.add('hoja');
  g.recompute();
  expect(['b', 'c', 'p'].map((id) => que(g, id))).toEqual([15, 5, 10]);
  expect(numero(g.evalAt([200, 0], 'ω + omega'))).toBe(10);
  // the letter of the ohm goes on being the unit, whatever omega is
  pon(g, 'd', 'Omega := 7', [200, 0]);
  pon(g, 'e', '5 Ω =', [250, 0]);
  g.recompute();
  expect(que(g, 'e')).toBe(5);
});

test('glued letters without a value say what their product says', () => {
  const g = hoja('b := 2', 'a := 1/0', 't := 3', 'v := at', 'w := a*t', 'V := btc', 'c := 3');
  expect(que(g, 'd')).toBe(que(g, 'e'));
  expect(que(g, 'd')).toContain('«a» no se pudo calcular');
  expect(que(g, 'f')).toContain('«c» está definido más abajo');
});

test('a law that waits for its letters hides no unit', () => {
  const g = hoja('s := v*t', '3 m/s =', 'm := 3z', 'd := 5 m', 's =', 'm := 1/0', '2 m =');
  expect(['b', 'd'].map((id) => que(g, id))).toEqual([3, 5]);
  expect(que(g, 'e')).toContain('«s» no se pudo calcular');
  expect(que(g, 'g')).toContain('cero');
});

test('another name for a function or its derivative is a function too', () => {
  const g = hoja('s(t) := 5t^2', "v := s'", "a := v'", 'g := s', 'a(3) =', '2v(3) =', 'g(2) =');
  expect(['e', 'f', 'g'].map((id) => que(g, id))).toEqual([10, 60, 20]);
  // and no longer one when the function is a number
  pon(g, 'a', 's := 5');
  g.recompute();
  expect(que(g, 'g')).toBe(10);
});

test('a region that reads expressions itself is asked again when there is a new function', () => {
  const g = new Graph();
  const espec = (): EspecGrafo => {
    const reads = g.isFunction('f') ? ['f', 'k'] : [];
    return { reads, evalFn: (ambito) => ({ value: reads.length > 0 ? ambito.get('k') : undefined }) };
  };
  g.set('tabla', { ...espec(), relee: espec, order: [100, 0] });
  pon(g, 'k', 'k := 3', [0, 0]);
  g.recompute();
  pon(g, 'f', 'f(x) := x', [50, 0]);
  g.recompute();
  expect(que(g, 'tabla')).toBe(3);
  pon(g, 'k', 'k := 4');
  expect([...g.recompute()]).toContain('tabla');
});

test('an error travels down a long chain without growing for ever', () => {
  const g = new Graph();
  pon(g, 'r0', 'x_0 := 1/0 + kaput', [0, 0]);
  for (let i = 1; i < 2000; i++) pon(g, `r${i}`, `x_${i} := x_${i - 1} + 1`, [20 * i, 0]);
  g.recompute();
  expect(que(g, 'r2')).toMatch(/^«x_1» no se pudo calcular: «x_0» no se pudo calcular: /);
  expect(String(que(g, 'r1999')).length).toBeLessThan(600);
});

/** A small generator with a seed, so that a failure can be run again. */
function azar(semilla: number): (n: number) => number {
  let s = semilla;
  return (n) => {
    s = (Math.imul(s, 1103515245) + 12345) & 0x7fffffff;
    return (s >> 8) % n;
  };
}

const visible = (r: Resultado | null) =>
  r && [
    r.kind,
    r.error,
    r.display?.texto,
    numero(r.value) instanceof Object ? 'otro' : numero(r.value),
    r.avisos,
    r.ciclo,
  ];

describe('after any edits the sheet shows what a fresh one shows', () => {
  test.each(Array.from({ length: 60 }, (_, i) => i + 1))('seed %i', (semilla) => {
    const al = azar(semilla * 7919);
    const nombres = ['a', 'b', 'c', 'g', 'h', 'm', 's', 'sen'];
    const nombre = () => nombres[al(nombres.length)];
    const linea = (): string => {
      const [p, q, r] = [nombre(), nombre(), nombre()];
      const formas = [
        `${p} := ${al(9) + 1}`,
        `${p} := ${q} + ${r}`,
        `${p} := ${q}${r} + 1`,
        `${p}(x) := ${q}*x + 1`,
        `${p} := ${q}(2)`,
        `${p}(${al(4)}) =`,
        `${p} + ${q} =`,
        `3 ${p} = ${q}`,
        `${p}(1, 2)`,
        `sen(${p})`,
        `${p} := ${q}`,
        `@${p} ${q} ${r}`,
        // behind a blank stand units, if nothing better
        `${p} := 5\u2009${q}/${r}`,
        `${p} := ${q}*2\u2009mm^2/${r}`,
      ];
      return formas[al(formas.length)]!;
    };
    const lugar = (): Posicion => [al(30) * 9, al(4) * 100];

    const g = new Graph();
    const textos = new Map<string, string>();
    for (let paso = 0; paso < 60; paso++) {
      const id = `r${al(12)}`;
      const otro = `r${al(12)}`;
      const accion = al(8);
      if (accion < 3 || !textos.has(id)) {
        textos.set(id, linea());
        pon(g, id, textos.get(id)!, accion === 0 || !g.nodes.has(id) ? lugar() : undefined);
      } else if (accion < 5) g.move(id, ...lugar());
      else if (accion === 5) {
        textos.delete(id);
        g.remove(id);
      } else if (textos.has(otro)) {
        const [p, q] = [g.nodes.get(id)!.order, g.nodes.get(otro)!.order];
        g.move(id, ...q);
        g.move(otro, ...p);
      }
      if (al(3) === 0) continue;
      g.recompute();
      const fresco = new Graph();
      for (const [k, n] of g.nodes) pon(fresco, k, textos.get(k)!, n.order);
      fresco.recompute();
      for (const [k, n] of g.nodes) {
        const esperado = visible(fresco.nodes.get(k)!.result);
        expect([paso, k, textos.get(k), visible(n.result)]).toEqual([paso, k, textos.get(k), esperado]);
      }
    }
  });
});

test('an engine that comes on demand answers the formula that asked for it', async () => {
  alPedir({ Matrices: () => import('../../math/algebra/matrices') });
  const g = hoja('A := [2, 0, 0; 0, 3, 0; 0, 0, 5]', 'eigen(A) =');
  const otra = new Promise((listo) => g.subscribe((id) => id === 'b' && listo(id)));
  if (g.nodes.get('b')!.result!.error) await otra;
  expect(g.nodes.get('b')!.result!.display!.texto).toBe('[5; 3; 2]');
});

test('the letter of a function is its own, whatever stands further down', () => {
  const g = hoja('f(x) := x^2', "f'(x) =", 'f(x + 1) =', "f'(a) =", 'f(x + a) =', 'x := 3', 'a := 4');
  const simbolicos = [...g.nodes.values()].filter((n) => n.result?.needsSymbolic).map((n) => n.id);
  expect(simbolicos).toEqual(['b', 'c']);
  expect(que(g, 'd')).toContain('«a» está definido más abajo');
  expect(que(g, 'e')).toContain('está definido más abajo');
});
