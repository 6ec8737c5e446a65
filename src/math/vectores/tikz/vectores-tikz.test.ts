import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import type { Modelo, OperacionVector, Vector, Vista } from '../base/modelo';
import { todas } from '../resultados/calcula';
import { interpreta } from '../tarjeta/interpreta';
import { type OpcionesTikz, VectoresTikz } from '.';
import { eulerZYZ, marcoArco } from './giro';

const vector = (nombre: string, valor: string, resto: Partial<Vector> = {}): Vector => ({
  id: nombre,
  nombre,
  valor,
  desde: [0, 0],
  color: '#1f4fb5',
  ver: { rotulo: true, valor: true, componentes: true, angulo: true },
  deHoja: false,
  ...resto,
});

const VISTA = { xmin: -5, xmax: 5, ymin: -5, ymax: 5, rejilla: true, ejes: true, unidadEje: 'N' } as Vista;
type Op = Partial<OperacionVector> & Pick<OperacionVector, 'tipo'>;

function tex(
  vectores: Vector[],
  ops: Op[] = [],
  o: { modo?: Modelo['modo']; vista?: Partial<Vista>; camara?: OpcionesTikz['camara'] } = {},
): string {
  const { modo = '2d', vista, camara } = o;
  const args = vectores.map((v) => v.id);
  const operaciones = ops.map((x, i): OperacionVector => ({ id: `o${i}`, args, color: '#0e7490', ...x }));
  const leidos = vectores.map((v) => {
    const r = interpreta(v.valor, { dim: modo === '3d' ? 3 : 2 });
    return { v, r, comps: r.ok ? r.comps : null };
  });
  return VectoresTikz.tex(
    { modo, vista: { ...VISTA, ...vista } },
    { leidos, resultados: todas({ vectores, operaciones }), solo: true, camara },
  );
}

const [A, B, C] = [
  vector('F_1', '[3; 4] N'),
  vector('F_2', '5 N∠−30°'),
  vector('θ_a', 'N 30° E 2,5 N', { desde: [1, 1] }),
];
const [U, V, W] = [vector('u_1', '[3; 0; 0]'), vector('AB', '[1; 2; 4]'), vector('w', '[−1; 2; 1]')];
const DOS: Op[] = [
  { tipo: 'suma', metodo: 'puntaCola' },
  { tipo: 'suma', metodo: 'paralelogramo' },
  { tipo: 'suma', metodo: 'componentes' },
  { tipo: 'resta' },
  { tipo: 'escalar', args: ['−0,5', 'F_1'] },
  { tipo: 'equilibrante' },
  { tipo: 'componentes', args: ['F_1'], estilo: 'proyeccion' },
  { tipo: 'punto' },
  { tipo: 'cruz' },
  { tipo: 'unitario', args: ['F_1'] },
  { tipo: 'ecuacion', coef: [1.5, -2] },
  { tipo: 'independencia' },
  { tipo: 'recta', args: ['F_1'], punto: [1, 0] },
  { tipo: 'plano', args: ['F_1'] },
  { tipo: 'distancia', args: ['F_1'], punto: [3, 3], constante: 2 },
];
const malo = vector('F\\input{x}%"]', '[1; 2] N', { nombre: 'F\\input{x}%"]' });

const EJEMPLOS: Record<string, string> = {
  ...Object.fromEntries(DOS.map((o, i) => [`${o.tipo} ${i}`, tex([A!, B!], [o])])),
  base: tex([C!, A!, B!], [{ tipo: 'cambioBase' }]),
  espacio: tex([U!, V!, W!], [{ tipo: 'mixto' }, { tipo: 'suma' }], { modo: '3d' }),
  'espacio, ángulos': tex([U!, V!], [{ tipo: 'angulo' }, { tipo: 'cruz' }, { tipo: 'recta', args: ['AB'] }], {
    modo: '3d',
  }),
  vacio: tex([]),
  nulo: tex([vector('o', '[0; 0] m/s²')]),
  enorme: tex([vector('E', '[3e6; 4e6] V/m')], [], { vista: { xmin: -1e6, xmax: 5e6, ymin: -1e6, ymax: 5e6 } }),
  diminuto: tex([vector('p', '[3e-5; 4e-5] m')], [], { vista: { xmin: 0, xmax: 1e-4, ymin: 0, ymax: 1e-4 } }),
  ajeno: tex([malo], [{ tipo: 'unitario' }], { vista: { unidadEje: 'm}\\input{x}%' } }),
};

test('a figure in space is seen from where the user looks', () => {
  const figura = tex([U!], [], { modo: '3d', camara: { azimut: -75, elevacion: 30 } });
  expect(figura).toContain('% la vista de la región: azimut -75°, elevación 30°\n\\tdplotsetmaincoords{60}{15}');
});

const hayTex = (): boolean => {
  try {
    execFileSync('kpsewhich', ['tikz-3dplot.sty', 'spanish.ldf'], { stdio: 'ignore' });
    return true;
  } catch {
    return false;
  }
};

test.skipIf(!hayTex())(
  'every figure compiles inside a Spanish document',
  () => {
    const carpeta = mkdtempSync(join(tmpdir(), 'tikz-'));
    try {
      const preambulo = EJEMPLOS.espacio!.split('\n').flatMap((l) => (l.startsWith('%   ') ? l.slice(4) : []));
      const documento = [
        '\\documentclass{article}',
        '\\usepackage[utf8]{inputenc}',
        '\\usepackage[spanish]{babel}',
        ...preambulo,
        '\\begin{document}',
        ...Object.values(EJEMPLOS).map((t) => `${t}\\clearpage`),
        '\\end{document}',
      ];
      writeFileSync(join(carpeta, 'x.tex'), documento.join('\n'));
      try {
        execFileSync('pdflatex', ['-halt-on-error', '-interaction=nonstopmode', 'x.tex'], {
          cwd: carpeta,
          stdio: 'ignore',
        });
      } catch {
        const log = readFileSync(join(carpeta, 'x.log'), 'latin1');
        throw new Error(log.slice(log.search(/^!/m)).slice(0, 900));
      }
      const log = readFileSync(join(carpeta, 'x.log'), 'latin1');
      expect(log).toContain(`(${Object.keys(EJEMPLOS).length} pages`);
      expect(log).not.toMatch(/Missing character/);
    } finally {
      rmSync(carpeta, { recursive: true });
    }
  },
  120_000,
);

test('an angle is shown as it was written: clockwise, or from the north', () => {
  const rumbo = tex([vector('d', 'N 30° E 2,5 km')]);
  expect(tex([B!])).toMatch(/"\$-30\^\{\\circ\}\$"/);
  expect(rumbo).toMatch(/"\$30\^\{\\circ\}\$"/);
  expect(rumbo).toContain('\\mathrm{N}\\,30^{\\circ}\\,\\mathrm{E}');
});

test('nothing from a file runs, and what is left out is told', () => {
  const ejecuta = EJEMPLOS.ajeno!.split('\n').filter((l) => !l.trim().startsWith('%'));
  expect(ejecuta.join('\n')).not.toMatch(/\\input|%/);
  expect(tex([vector('a', 'x\n\\input{y}')])).toMatch(/^% no se dibuja «a»: [^\n]+$/m);
});

test('arrows stand where they are, in the common unit, with decimals over a power of ten when they must', () => {
  expect(EJEMPLOS['resta 3']).toMatch(/\\draw\[vec, vcolA\] \(0,0\) -- \(3,4\)/);
  expect(EJEMPLOS.enorme).toMatch(/\(0,0\) -- \(3,4\).*E/);
  expect(EJEMPLOS.enorme).toMatch(/\{\$3000000\$\}/);
  expect(EJEMPLOS.diminuto).toMatch(/\(0,0\) -- \(0\.3,0\.4\)/);
});

test('the turns of an arc in space make its frame again', () => {
  const mat = ([a, b, c]: number[]): number[][] => {
    const r = Math.PI / 180;
    const [sa, ca, sb, cb, sc, cc] = [a!, b!, c!].flatMap((t) => [Math.sin(t * r), Math.cos(t * r)]) as number[] as [
      number,
      number,
      number,
      number,
      number,
      number,
    ];
    return [
      [ca * cb * cc - sa * sc, -ca * cb * sc - sa * cc, ca * sb],
      [sa * cb * cc + ca * sc, -sa * cb * sc + ca * cc, sa * sb],
      [-sb * cc, sb * sc, cb],
    ];
  };
  for (const [u, v] of [
    [
      [1, 0, 0],
      [0, 1, 0],
    ],
    [
      [1, 2, 3],
      [-1, 0, 2],
    ],
    [
      [0, 0, 1],
      [0, 0, -2],
    ],
    [
      [1, 0, 0],
      [0, -1, 0],
    ],
  ] as const) {
    const { R, euler } = marcoArco(u, v);
    for (const [i, f] of mat(euler).entries()) for (const [j, x] of f.entries()) expect(x).toBeCloseTo(R[i]![j]!, 9);
    expect(eulerZYZ(R)).toEqual(euler);
  }
});

test.each([
  ['2,50 N∠30,50°', '2{,}50\\,\\mathrm{N}\\angle 30{,}50^{\\circ}'],
  ['5 N∠−30°', '5\\,\\mathrm{N}\\angle {-30^{\\circ}}'],
  ['5 N∠330°', '5\\,\\mathrm{N}\\angle 330^{\\circ}'],
  ['5 N∠(π/6)', '5\\,\\mathrm{N}\\angle 30^{\\circ}'],
  ['N 30,50° E 2,50 km', '2{,}50\\,\\mathrm{km}\\ \\mathrm{N}\\,30{,}50^{\\circ}\\,\\mathrm{E}'],
  ['30,0 km N 30° E', '30{,}0\\,\\mathrm{km}\\ \\mathrm{N}\\,30^{\\circ}\\,\\mathrm{E}'],
  ['[1,234567; −2,50] N', '\\langle 1{,}234567;\\,-2{,}50\\rangle\\,\\mathrm{N}'],
  ['[1234567,25; 1/3]', '\\langle 1234567{,}25;\\,0{,}33333\\rangle'],
  ['39,384831036141 N∠120°', '39{,}3848\\,\\mathrm{N}\\angle 120^{\\circ}'],
  ['5,0 N al E', '5{,}0\\,\\mathrm{N}\\ \\text{al E}'],
])('%s stands beside its arrow as it was typed', (valor, esperado) => {
  expect(tex([vector('F', valor)])).toContain(`$\\vec{F} = ${esperado}$`);
});

test.each([
  ['5 N al E', true],
  ['5 N abajo', false],
  ['[3; 4] N', false],
])('beside «%s» a compass: %s', (valor, rosa) => {
  expect(tex([vector('F', valor)]).includes('rosa de los vientos')).toBe(rosa);
});

test('without axes an angle is measured from a line of its own', () => {
  const lineas = (ejes: boolean) =>
    tex([vector('F', '5 N∠30°')], [], { vista: { ejes } }).split('\\draw[ref]').length - 1;
  expect([lineas(true), lineas(false)]).toEqual([0, 1]);
});
