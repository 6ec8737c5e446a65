import { describe, expect, test } from 'vitest';
import { programaDe } from '../bloques/texto';
import { diagrama, ProgramaFlujo } from '.';

const de = (codigo: string, nombre = '', params: string[] = []) => diagrama(programaDe({ nombre, params, codigo }));

describe('the place of each figure', () => {
  test('a function that returns has no end', () => {
    const { ancho, alto, nodos, aristas } = de('y := x^2\ndevolver y', 'f', ['x']);
    expect([ancho, alto]).toEqual([145, 152]);
    expect(nodos).toMatchObject([
      { texto: 'Inicio: f(x)', x: 16, y: 10, w: 113, h: 30 },
      { texto: 'y ← x^2', x: 32.5, y: 60, w: 80 },
      { texto: 'devolver y', x: 22.5, y: 110, w: 100, color: 'rojo' },
    ]);
    expect(aristas.map((a) => a.puntos)).toEqual([
      [
        [72.5, 40],
        [72.5, 60],
      ],
      [
        [72.5, 90],
        [72.5, 110],
      ],
    ]);
  });

  test('a loop goes back on its left and out on its right', () => {
    const { ancho, alto, nodos, aristas } = de('S := 0\npara k desde 1 hasta 10\n  S := S + k\ndevolver S');
    expect([ancho, alto]).toEqual([182, 294]);
    expect(nodos.map((n) => [n.texto, n.y])).toContainEqual(['devolver S', 252]);
    expect(nodos[2]).toMatchObject({ texto: 'k = 1 … 10', x: 38, y: 110, w: 106, h: 32 });
    expect(aristas.map((a) => a.puntos)).toContainEqual([
      [91, 192],
      [91, 202],
      [22, 202],
      [22, 126],
      [38, 126],
    ]);
    expect(aristas.find((a) => a.rotulo === 'terminó')?.puntos).toEqual([
      [144, 126],
      [160, 126],
      [160, 222],
      [91, 222],
      [91, 232],
    ]);
  });

  test('a choice puts its «no» to the right', () => {
    const { ancho, alto, nodos, aristas } = de('si x > 0\n  y := 1\nsi no\n  y := 2');
    expect([ancho, alto]).toEqual([265, 238]);
    expect(nodos).toMatchObject([{}, { texto: '¿x > 0?', x: 31, y: 60 }, { y: 126 }, { y: 126 }, { x: 51, y: 196 }]);
    expect(aristas.find((a) => a.rotulo === 'no')?.puntos).toEqual([
      [141, 83],
      [209, 83],
      [209, 126],
    ]);
  });
});

test.each([false, true])('no figure lies over another, and all are inside; questions in a pile: %s', (enPila) => {
  const codigo = `función g(x)
  devolver x
función h(x)
  repetir
    x := x + 1
  hasta que x > 3
para k desde 1 hasta 3
  según k
    caso 1, 2
      si k = 1
        continuar
      si no, si k = 2
        mostrar "una línea bastante larga para la figura"
    en otro caso
      mientras k > 2
        romper
repetir 3 veces
  # nada`;
  const { ancho, alto, nodos, aristas } = diagrama(programaDe({ nombre: '', params: [], codigo }), enPila);
  for (const [i, a] of nodos.entries()) {
    expect(a.x >= 0 && a.y >= 0 && a.x + a.w <= ancho && a.y + a.h <= alto, a.texto).toBe(true);
    for (const b of nodos.slice(i + 1)) {
      const aparte = a.x + a.w <= b.x || b.x + b.w <= a.x || a.y + a.h <= b.y || b.y + b.h <= a.y;
      expect(aparte, `${a.texto} / ${b.texto}`).toBe(true);
    }
  }
  expect(aristas.flatMap((a) => a.puntos).every(([x, y]) => x >= 0 && x <= ancho && y >= 0 && y <= alto)).toBe(true);
  if (enPila) expect(ancho).toBeLessThan(de(codigo).ancho);
  expect(nodos.filter((n) => n.color === 'funcion')).toHaveLength(2);
});

test.each([
  ['x**2 * y', 'x^2·y'],
  ['a >= b && c != d', 'a ≥ b ∧ c ≠ d'],
  ['20*unidad_m', '20 m'],
  ['v:=((20m)/(s))', 'v ← 20m/s'],
  ['y:=((a+b)/(2))+sqrt((x**(2)))', 'y ← (a+b)/2+√(x^2)'],
  ['n % 2=1∧m:= g*(((n+1))/((2n)))', 'n mod 2=1 ∧ m ← g·(n+1)/(2n)'],
  ['"5 % de pi" = alpha_1*gamma(x)', '"5 % de pi" = α_1·gamma(x)'],
  ['a'.repeat(40), `${'a'.repeat(29)}…`],
])('%s is drawn as %s', (t, corto) => expect(ProgramaFlujo.resumen(t)).toBe(corto));
