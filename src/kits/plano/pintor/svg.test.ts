import { expect, test } from 'vitest';
import { trozosSub } from '../../indices';
import { pintorSVG } from '.';

const dibuja = (hazlo: (p: ReturnType<typeof pintorSVG>) => void): string => {
  const p = pintorSVG();
  hazlo(p);
  return p.svg().join('');
};

test('a missing point lifts the pen', () => {
  const svg = dibuja((p) => p.line([[1, 2], null, [3, 4], [5, 6.25]], { color: '#123456' }));
  expect(svg).toContain('d="M1.0 2.0 M3.0 4.0 L5.0 6.3 "');
});

test('dashes stretch with thick lines and never shrink', () => {
  const guion = (width: number): string | undefined =>
    /stroke-dasharray="([^"]+)"/.exec(
      dibuja((p) =>
        p.line(
          [
            [0, 0],
            [1, 1],
          ],
          { color: 'red', width, dash: [3, 3] },
        ),
      ),
    )?.[1];
  expect(guion(1)).toBe('3 3');
  expect(guion(4)!.split(' ').map(Number)).toEqual([expect.closeTo(6.6), expect.closeTo(6.6)]);
});

test('colours and texts of opened sheets cannot leave their attribute', () => {
  const malo = '"/><script>alert(1)</script>\u0001';
  const svg = dibuja((p) => {
    p.line(
      [
        [0, 0],
        [1, 1],
      ],
      { color: malo },
    );
    p.text(0, 0, malo, { color: malo, halo: malo });
    p.circle(0, 0, 1, { fill: malo, stroke: malo });
  });
  expect(svg).not.toContain('<script');
  expect(svg).not.toContain('\u0001');
});

test('a translucent colour is written as programs other than browsers read it', () => {
  const svg = dibuja((p) => p.rect(0, 0, 1, 1, { fill: 'rgba(31,79,181,0.25)' }));
  expect(svg).toContain('fill="#1f4fb5" fill-opacity="0.25"');
});

test('two pictures in one page keep their clips apart', () => {
  const id = (): string => /id="([^"]+)"/.exec(dibuja((p) => p.clip(0, 0, 9, 9)))![1]!;
  expect(id()).not.toBe(id());
});

test.each([
  ['x_{max}', 'x[max]'],
  ['α_1 + b', 'α[1] + b'],
  ['V_R1 (t)', 'V[R1](t)'],
  ['x_', 'x_'],
  ['a_1b_2', 'a[1b]_2'],
  ['m_1^{2} en 10^{−3} m', 'm[1]{2} en 10{−3} m'],
  ['h_máx en m/s^2 y s^-1', 'h[máx] en m/s{2} y s{−1}'],
  ['2^(n + 1), a^bc y e^((x+1)/2)', '2{n + 1}, a^bc y e^((x+1)/2)'],
  ['', ''],
])('«%s» is written %s', (texto, escrito) => {
  const leido = trozosSub(texto).map(({ t, sub, sup }) => (sub ? `[${t}]` : sup ? `{${t}}` : t));
  expect(leido.join('')).toBe(escrito);
});
