import { expect, test } from 'vitest';
import { CONST_FIS } from '../../core/evaluador/constantes';
import { isUnit } from '../../core/unidades/registro';
import { ControlesUtil as C } from '.';
import { notasDeSaneo } from './notas';
import type { ConAngulo, ConPlano, ConRango, ItemControl } from './tipos';

const sanea = (r: object): ItemControl => C.saneaItem(r);
const problema = (...items: object[]): string | null => {
  const limpios = items.map(sanea);
  return C.problemaDe(limpios[0]!, 0, limpios);
};

test('whatever a file holds becomes a whole control', () => {
  const casos: [object | null, object][] = [
    [
      null,
      { clase: 'deslizador', etiqueta: '', name: '', unidad: '', min: 0, max: 10, paso: 0.1, valor: 0, inicial: 0 },
    ],
    [
      { min: 5, max: 5, valor: 99 },
      { min: 5, max: 6, valor: 6 },
    ],
    [{ min: 1e17, max: 1e17 }, { min: 1e17 }],
    [
      { paso: -0.5, valor: '2,5' },
      { paso: 0.5, valor: 2.5 },
    ],
    [
      { clase: 'perilla', unidad: 'grados', max: 90, valor: 370, marcas: 2.5 },
      { unidad: 'deg', max: 360, valor: 10, marcas: 3 },
    ],
    [
      { clase: 'perilla', giro: 'tope', max: 180, valor: 200 },
      { max: 180, valor: 180 },
    ],
    [
      { clase: 'rango', valor: 8, valor2: 2 },
      { valor: 2, valor2: 8, inicial: 2, inicial2: 8 },
    ],
    [
      { clase: 'opciones', valor: '7' },
      { opciones: '1=Uno; 2=Dos; 3=Tres', valor: '1', estilo: 'segmentado' },
    ],
    [
      { clase: 'tiempo', unidad: '' },
      { unidad: '', velocidad: 1, alFinal: 'parar' },
    ],
    [
      { clase: 'onda', unidad: 'm' },
      { unidad: 'nm', valor: 550 },
    ],
    [
      { clase: 'boton', accion: 'borrar' },
      { accion: 'poner', destino: '', valorAccion: '0' },
    ],
  ];
  for (const [r, it] of casos) expect(C.saneaItem(r), JSON.stringify(r)).toMatchObject(it);
  const { min, max } = sanea({ min: 1e17, max: 1e17 }) as ItemControl & ConRango;
  expect(max - min).toBeGreaterThan(0);
  expect(Object.keys(sanea({ clase: 'boton', name: 'x' }))).not.toContain('name');
  // read again, nothing changes: a panel is saved as it was opened
  for (const [clase] of C.CLASES) {
    const it = sanea({ clase, ...C.nacimiento(clase) });
    expect(JSON.stringify(C.saneaItem(it))).toBe(JSON.stringify(it));
    expect(Object.keys(it).filter((k) => !C.CLAVES.includes(k as 'clase'))).toEqual([]);
  }
});

test('what was changed is told', () => {
  const casos: [object, string][] = [
    [{ name: 'x', min: 5, max: 5 }, '«x» tenía el máximo (5) por debajo del mínimo (5): el máximo pasa a 6'],
    [{ name: 'x', valor: 99 }, '«x» valía 99, fuera de su rango (0 – 10): se dejó en 10'],
    [{ clase: 'dial', name: 'x' }, 'un control de clase «dial» no existe en esta versión: se abrió como deslizador'],
    [{ name: '2x' }, 'el nombre «2x» no vale y quedó vacío'],
    [
      { clase: 'rango', name: 'a', valor: 8, valor2: 2 },
      '«a»: el «desde» (8) era mayor que el «hasta» (2): se ordenaron',
    ],
    [
      { clase: 'perilla', name: 'a', unidad: 'grados' },
      'la perilla «a» tenía la unidad «grados»; una perilla da grados o radianes: se puso en grados',
    ],
    [{ valor: 'abc' }, ''],
    [{ clase: 'perilla', valor: 370 }, ''],
    [{ clase: 'lista', valor: '7' }, ''],
  ];
  for (const [r, nota] of casos) expect(notasDeSaneo(r).join(), JSON.stringify(r)).toBe(nota);
});

test('a panel from a file keeps what can be its data', () => {
  const avisos: string[] = [];
  const datos = C.saneaDatos(
    {
      titulo: {},
      columnas: '2.9',
      editando: true,
      items: [null, [], { name: 'x', valor: {}, min: '1', texto: 'no' }, { opciones: 'a'.repeat(3000) }],
    },
    (a) => avisos.push(a),
  );
  expect(datos).toMatchObject({ titulo: 'Controles', columnas: 2, items: [{ name: 'x', min: '1' }, {}] });
  expect(Object.keys(datos)).toEqual(['titulo', 'items', 'columnas']);
  expect(avisos).toEqual(['las opciones de «un control» tenía 3000 caracteres y se admiten 2000']);
  expect([C.saneaDatos({ columnas: 0 }).columnas, C.saneaDatos({ columnas: 7 }).columnas]).toEqual([1, 3]);
});

test('options read back as they were written', () => {
  const opciones = [
    { v: '9.81', t: 'Tierra, con g = 9,81' },
    { v: '2', t: 'a;b' },
  ];
  expect(C.leeOpciones(C.escribeOpciones(opciones))).toEqual([opciones[0], { v: '2', t: 'a,b' }]);
});

test('the sheet gets numbers with their unit, yes or no, texts and pairs', () => {
  const da = (r: object) => C.valoresDe(sanea(r)).map((v) => ('texto' in v ? v.texto : `${v.name} ${v.n} ${v.unidad}`));
  expect(da({ clase: 'casilla', name: 'a', valor: true, unidad: 'm' })).toEqual(['a 1 ']);
  expect(da({ clase: 'lista', name: 'g', opciones: '9,81=T', unidad: 'm/s^2' })).toEqual(['g 9.81 m/s^2']);
  expect(da({ clase: 'rango', name: 'a', valor: 2, valor2: 3 })).toEqual(['a 2 ']);
  expect(da({ clase: 'texto', name: 'a', valor: 'hola' })).toEqual(['hola']);
  expect(da({ clase: 'boton' })).toEqual([]);
  expect(C.definiciones([{ name: 'a', valor: 99 }, null])).toEqual([{ name: 'a', valor: 10, unidad: '' }]);
});

test('new names are free, and hide neither a unit nor a constant', () => {
  const constantes = new Set(CONST_FIS.map(([n]) => n));
  for (const nombres of Object.values(C.PROPUESTAS).flat(2)) {
    expect((nombres !== 't' && isUnit(nombres)) || constantes.has(nombres), nombres).toBe(false);
  }
  expect(C.nombresPropuestos('rango', new Set(['x_1']))).toEqual(['t_1', 't_2']);
  expect(C.nombresPropuestos('rango', new Set(['x_1', 't_1', 'b_2']), () => 'b')).toEqual(['b', 'b_3']);
  expect(C.nombresPropuestos('boton', new Set())).toEqual(['v1']);
});

test('a knob turns and stops, handles never cross, time stops or begins again', () => {
  const vueltas = sanea({ clase: 'perilla' }) as ItemControl & ConAngulo;
  expect([360, 370, -30, 359.9999999999].map((v) => C.perillaNormaliza(vueltas, v))).toEqual([0, 10, 330, 0]);
  const topes = sanea({ clase: 'perilla', giro: 'tope', max: 720 }) as ItemControl & ConAngulo;
  const rad = (g: number): number => (g * Math.PI) / 180;
  expect(C.perillaDesdeAngulo(topes, rad(1), 359)).toBe(361);
  expect(C.perillaDesdeAngulo(topes, rad(358), 359)).toBe(358);
  const rango = sanea({ clase: 'rango', valor: 2, valor2: 6 }) as ItemControl & ConRango;
  expect(C.rangoPon(rango, 0, 7)).toEqual({ valor: 6, valor2: 6, choca: true, fuera: false });
  expect(C.rangoPon(rango, 1, 12)).toEqual({ valor: 2, valor2: 10, choca: false, fuera: true });
  const pad = sanea({ clase: 'pad', paso: 0.5 }) as ItemControl & ConPlano;
  expect([C.padDesdeFraccion(pad, 0.5, 0), C.padDesdeFraccion(pad, 2, 0.74)]).toEqual([
    [0, 10],
    [10, -5],
  ]);
  const bucle = { min: 2, max: 6, alFinal: 'bucle' } as const;
  const { t, vuelta } = C.tiempoAvanza(bucle, 5.9, 0.3);
  expect([C.redondea(t), vuelta]).toEqual([2.2, true]);
  expect(C.tiempoAvanza({ min: 0, max: 10, alFinal: 'parar' }, 9.95, 0.1)).toEqual({ t: 10, fin: true, vuelta: false });
  expect([C.tiempoArranque(bucle, 6), C.tiempoArranque(bucle, 3)]).toEqual([2, 3]);
});

test('what keeps a control from working is said in words', () => {
  const x = { name: 'x' };
  const boton = (b: object) => ({ clase: 'boton', destino: 'x', ...b });
  const casos: [object[], string | null][] = [
    [[{}], C.MSG_NOMBRE],
    [[{ clase: 'pad' }], 'v_x y v_y'],
    [[x, { name: 'x' }], 'Ya hay otro control llamado «x»'],
    [[{ ...x, unidad: 'm/s' }], null],
    [[{ ...x, unidad: 'zz' }], 'La unidad «zz» no está en el catálogo'],
    [[{ ...x, clase: 'lista', opciones: '1=a; 1=b' }], 'el mismo valor «1»'],
    [[{ ...x, clase: 'opciones', opciones: '1=a;2=a;3=a;4=a;5=a;6=a;7=a' }], 'hay 7'],
    [[{ ...x, clase: 'tiempo', max: 1, paso: 2 }], 'El paso Δt (2)'],
    [[{ ...x, clase: 'onda', min: 0 }], 'Una longitud de onda es positiva'],
    [[{ clase: 'boton', accion: 'reiniciar' }], null],
    [[boton({ destino: '' })], 'Elige sobre qué control'],
    [[boton({ valorAccion: '12' }), x], '«12» está fuera del rango de «x» (0 – 10): el botón lo dejaría en 10.'],
    [[boton({ valorAccion: 'abc' }), x], 'Escribe un número en «Valor que pone».'],
    [[boton({ valorAccion: '400' }), { ...x, clase: 'perilla' }], null],
    [[boton({ valorAccion: '6; 2' }), { ...x, clase: 'rango', name2: 'y' }], 'el rango no puede quedar al revés'],
    [[boton({ accion: 'alternar' }), x], 'solo sirve para casillas e interruptores; «x» es un deslizador.'],
  ];
  for (const [items, texto] of casos) {
    const dice = problema(...items);
    if (texto === null) expect(dice, JSON.stringify(items)).toBeNull();
    else expect(dice, JSON.stringify(items)).toContain(texto);
  }
  for (const { id } of C.PLANTILLAS) {
    const items = (C.regionesDePlantilla(id, 0, 0)[0]!.items as object[]).map(sanea);
    expect(items.map((it, i) => C.problemaDe(it, i, items)).filter(Boolean)).toEqual([]);
  }
});

test('buttons act on the other controls, within their rules', () => {
  const hace = (b: object, d: object): unknown => {
    const items = [sanea({ clase: 'boton', destino: 'x', ...b }), sanea({ name: 'x', name2: 'y', ...d })];
    const hecho = C.ejecutaAccion(items[0]!, items);
    return hecho.destino ? [items[1]!.valor, items[1]!.valor2].filter((v) => v !== undefined).join(' ') : hecho.aviso;
  };
  expect(hace({ valorAccion: '12' }, {})).toBe('10');
  expect(hace({ accion: 'sumar', valorAccion: '0,2' }, { valor: 0.1 })).toBe('0.3');
  expect(hace({ accion: 'sumar', valorAccion: '1; 2' }, { clase: 'pad', valor: 1, valor2: 9 })).toBe('2 10');
  expect(hace({ accion: 'alternar' }, { clase: 'casilla' })).toBe('true');
  expect(hace({ accion: 'siguiente' }, { clase: 'lista', opciones: '1=a;2=b', valor: '2' })).toBe('1');
  expect(hace({ accion: 'inicial' }, { valor: 3, inicial: 7 })).toBe('7');
  expect(hace({ accion: 'alternar' }, {})).toContain('solo sirve para');
  for (let i = 0; i < 30; i++) {
    const v = Number(hace({ accion: 'azar' }, { min: 1, max: 2, paso: 0.25 }));
    expect([1, 1.25, 1.5, 1.75, 2]).toContain(v);
  }
});
