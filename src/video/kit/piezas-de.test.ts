import { expect, test } from 'vitest';
import { piezasDe } from './piezas-de';

/** Pieces as text: kind and contents. */
const llano = (s: string): string => {
  const pinta = (x: unknown): string =>
    Array.isArray(x)
      ? `[${x.map(pinta).join(' ')}]`
      : Object.entries(x as object)
          .map(([k, v]) => `${k}${typeof v === 'string' ? `:${v}` : pinta(v)}`)
          .join('');
  return piezasDe(s).map(pinta).join(' ');
};

test.each([
  ['F = 49 N', 'v:F op:= n:49 u:N'],
  ['9.8 m/s²', 'n:9.8 u:m/s²'],
  ['6 kg·m/s²', 'n:6 u:kg·m/s²'],
  ['25 °C', 'n:25 u:°C'],
  ['m/s²', 'v:m op:/ v:s sup[n:2]'],
  ['v_1', 'v:v sub[n:1]'],
  ['Z_XL', 'v:Z sub[v:XL]'],
  ['T_1m', 'v:T sub[n:1 v:m]'],
  ['Az_R', 't:Az sub[v:R]'],
  ['= −2', 'op:= n:−2'],
  ['[1, −1]', 'p:[ n:1 op:, n:−1 p:]'],
  ['a − 2', 'v:a op:− n:2'],
  ['a−2', 'v:a op:− n:2'],
  ['(a)−2', 'p:( v:a p:) op:− n:2'],
  ['10⁻³⁴', 'n:10 sup[n:−34]'],
  ['30°', 'n:30 v:°'],
  ['x1', 'v:x1'],
  ['abc', 't:abc'],
  ['g := 9,8 m/s²', 'v:g op::= n:9,8 u:m/s²'],
  ['sen θ', 'f:sen griega:θ'],
  ['2 x', 'n:2 u:x'],
  ['_a_', 'op:_ v:a_'],
  ['🙂', 'op:🙂'],
])('%s', (s, piezas) => expect(llano(s)).toBe(piezas));
