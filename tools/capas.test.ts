import { expect, test } from 'vitest';
import { revisa, sinCargar } from './capas.mjs';

const BASE = { 'torv.ts': '', 'core/comun/a.ts': '', 'core/grafo/g.ts': '', 'math/m/index.ts': '', 'ui/u.ts': '' };

test.each([
  ['una casa en orden', { 'ui/x.ts': "import '../math/m'; import '../core/grafo/g'; import 'katex'" }, []],
  ['hacia arriba', { 'math/x.ts': "import '../ui/u'" }, ['math/x.ts: importa hacia arriba, de ui/u.ts']],
  [
    'ni siquiera los tipos',
    { 'core/x.ts': "import type { M } from '../math/m'" },
    ['core/x.ts: importa hacia arriba, de math/m/index.ts'],
  ],
  [
    'ni aplazado',
    { 'core/x.ts': "const m = () => import('../math/m')" },
    ['core/x.ts: importa hacia arriba, de math/m/index.ts'],
  ],
  [
    'dentro del núcleo',
    { 'core/comun/x.ts': "export { g } from '../grafo/g'" },
    ['core/comun/x.ts: importa hacia arriba, de core/grafo/g.ts'],
  ],
  ['tipos dentro del núcleo', { 'core/comun/x.ts': "import type { G } from '../grafo/g'" }, []],
  [
    'un archivo suelto del núcleo',
    { 'core/x.ts': "import './grafo/g'", 'core/hoja/y.ts': "import '../x'" },
    ['core/hoja/y.ts: importa hacia arriba, de core/x.ts'],
  ],
  [
    'sin capa',
    { 'otros/x.ts': '', 'core/otros/x.ts': '' },
    ['otros/x.ts: no pertenece a ninguna capa', 'core/otros/x.ts: no pertenece a ninguna capa'],
  ],
  [
    'ciclo',
    { 'ui/a.ts': "import './b'", 'ui/b.ts': "import { a } from './a'" },
    ['ciclo: ui/a.ts → ui/b.ts → ui/a.ts'],
  ],
  [
    'lo que está siempre',
    {
      'arranque/necesarios.ts': "import '../core/x'",
      'core/x.ts': "import { registra } from '../torv'; registra('X', 1)",
      'math/m/index.ts': "registra('M', 1)",
      'ui/u.ts': 'TORV.X.y(TORV.M)',
    },
    ['ui/u.ts: TORV.X está siempre; se importa de core/x.ts'],
  ],
  ['vuelta aplazada', { 'ui/a.ts': "import('./b')", 'ui/b.ts': "import './a'" }, []],
])('%s', (_, nuevas, faltas) => {
  expect(revisa(new Map(Object.entries({ ...BASE, ...nuevas })))).toEqual(faltas);
});

test('dice qué no carga la página', () => {
  const lista = { 'arranque/index.ts': "import './lista'", 'arranque/lista.ts': "const l = () => import('../math/m')" };
  const fuentes = new Map(Object.entries({ ...BASE, ...lista }));
  expect(sinCargar(fuentes)).toEqual(['torv.ts', 'core/comun/a.ts', 'core/grafo/g.ts', 'ui/u.ts']);
});
