import { beforeEach, expect, test, vi } from 'vitest';
import { provoca } from '../../../tools/fallos';
import { BaseRegion } from '../../regions/base';
import { Document, History, type Region, type RegionRecord } from '.';

/** A box of a given size that fails where its record says. */
class Caja extends BaseRegion {
  static validateData = (r: RegionRecord) => ({ texto: '', puntos: [], ...r });
  static porReferencia = ['puntos'];
  constructor(doc: Document, registro: RegionRecord) {
    super(doc, registro);
    this.falla('nacer');
  }
  private falla(donde: string): void {
    if (this.data.falla === donde) throw new Error(donde);
  }
  override _commitNow(): void {
    this.falla('tomar');
    super._commitNow();
  }
  override graphSpec(): null {
    this.falla('calcular');
    return null;
  }
  override unmount(): void {
    this.falla('quitar');
  }
  override bounds() {
    return { x: this.x, y: this.y, w: this.w ?? 100, h: this.h ?? 20 };
  }
  override serialize(): RegionRecord {
    this.falla('guardar');
    return super.serialize();
  }
}
Document.register('caja', Caja as never);

let doc: Document;
const registros = () => doc.serialize().regions;
const ids = () => registros().map((r) => r.id);
const caja = (id: string, y: number, resto = {}): RegionRecord => ({ id, type: 'caja', x: 0, y, ...resto });
const abre = (...regions: RegionRecord[]) => doc.load({ formato: 'torv-1', title: '', meta: {}, regions });

beforeEach(() => {
  doc = new Document();
});

/** The same numbers for the same seed. */
const azar = (semilla: number) => () => {
  semilla = (semilla * 48271) % 2147483647;
  return semilla / 2147483647;
};

test.each([1, 2, 3, 4, 5, 6])('every edit is taken back and made again, in any order (seed %d)', (semilla) => {
  const r = azar(semilla);
  const n = (max: number) => Math.floor(r() * max);
  const una = (): Region => [...doc.regions.values()][n(doc.regions.size)]!;
  const ediciones: (() => unknown)[] = [
    () => doc.add(caja(`c${n(5)}`, n(300), { z: n(3) })),
    () => doc.remove(una().id),
    () => doc.move(una().id, n(200), n(300)),
    () => doc.resize(una().id, n(90) + 1, null),
    () => doc.update(una().id, { texto: `t${n(9)}` }),
    () => doc.update(una().id, { x: n(200), w: n(90) + 1 }),
    () => {
      const r = una();
      doc.update(r.id, { puntos: [...(r.data.puntos as number[]), n(9)] });
    },
    () => doc.setLocked([una().id, una().id], r() < 0.5),
    () => una().setStyle(r() < 0.3 ? null : { tam: 8 + n(40) }),
    () => {
      doc.history.batch('varias', () => {
        doc.move(una().id, n(200), n(300));
        doc.update(una().id, { texto: 'lote', nuevo: n(3) });
      });
    },
  ];
  abre(caja('a', 10), caja('b', 20, { texto: 'hola' }));
  const foto = () => JSON.stringify(registros());
  const fotos = [foto()];
  for (let i = 0; i < 60; i++) {
    const pasos = doc.history.pila.length;
    (doc.regions.size > 1 ? ediciones[n(ediciones.length)] : ediciones[0])!();
    if (doc.history.pila.length > pasos) fotos.push(foto());
  }
  for (const esperada of fotos.slice(0, -1).reverse()) {
    doc.history.undo();
    expect(foto()).toBe(esperada);
  }
  expect(doc.history.undo()).toBe(false);
  for (const esperada of fotos.slice(1)) {
    doc.history.redo();
    expect(foto()).toBe(esperada);
  }
});

test.each(['nacer', 'calcular', 'guardar', 'quitar', 'tomar'])(
  'a region that fails to %s takes nothing along',
  (donde) => {
    provoca(new RegExp(donde));
    abre(caja('a', 10), caja('mala', 20, { falla: donde, texto: 'mío' }), caja('b', 30));
    expect(ids()).toEqual(['a', 'mala', 'b']);
    expect(registros()[1]).toMatchObject({ type: 'caja', texto: 'mío' });
    doc.remove(['mala', 'b']);
    doc.history.undo();
    expect(ids()).toEqual(['a', 'mala', 'b']);
    abre(caja('otra', 1));
    expect(ids()).toEqual(['otra']);
  },
);

test('a step that fails to come back bars neither its own companions nor the steps before it', () => {
  abre(caja('b', 20));
  doc.move('b', 5, 50);
  const deshace = (): never => {
    throw new Error('deshacer');
  };
  doc.history.batch('las dos', () => {
    doc.move('b', 5, 90);
    doc.history.push({ label: '', do: () => {}, undo: deshace });
  });
  expect(() => doc.history.undo()).toThrow('deshacer');
  expect(doc.regions.get('b')!.y).toBe(50);
  expect(doc.history.undo()).toBe(true);
  expect(doc.regions.get('b')!.y).toBe(20);
});

test('the history keeps 200 steps; a batch that fails keeps what it did', () => {
  const h = new History();
  let n = 0;
  for (let i = 0; i < 201; i++) h.push({ label: '', do: () => n++, undo: () => n-- });
  while (h.undo());
  expect(n).toBe(1);
  const rota = () =>
    h.batch('lote', () => {
      h.push({ label: '', do: () => n++, undo: () => n-- });
      h.batch('dentro', () => {});
      throw new Error('a medias');
    });
  expect(rota).toThrow('a medias');
  expect([n, h.pila.map((c) => c.label), h.rehacer.length]).toEqual([2, ['lote'], 0]);
});

test('what a record never held comes back as it was born; a repeated id gets a new one', () => {
  abre(caja('a', 10), caja('a', 20));
  expect(new Set(ids()).size).toBe(2);
  doc.update('a', { texto: 'x', extra: 1 });
  doc.history.undo();
  const { data } = doc.regions.get('a')!;
  expect([data.texto, 'extra' in data]).toEqual(['', false]);
});

test('what is only replaced is never copied; the rest of a saved record belongs to who asked for it', () => {
  const puntos = [1];
  abre(caja('a', 10, { puntos, lista: [1] }));
  const a = doc.regions.get('a')!;
  const guardado = a.serialize();
  (guardado.lista as number[]).push(2);
  doc.update('a', { puntos: [1, 2] });
  doc.history.undo();
  expect([guardado.puntos === puntos, a.data.puntos === puntos, a.data.lista]).toEqual([true, true, [1]]);
});

test('a patch of the place or the size tells of it, and brings both back', () => {
  abre(caja('a', 10, { w: 50 }));
  const dicho: string[] = [];
  for (const ev of ['move', 'resize'] as const) doc.on(ev, ({ x, w }) => dicho.push(`${ev} ${x} ${w}`));
  doc.move('a', 30, 10);
  doc.update('a', { x: 70, w: 80 });
  doc.history.undo();
  expect(dicho).toEqual(['move 30 50', 'move 70 80', 'resize 70 80', 'move 30 50', 'resize 30 50']);
});

test("a record whose keys are named like a region's own is a record all the same", () => {
  doc.add(caja('a', 0, { applyPatch: 1, mount: 2, texto: 'x' }));
  expect(registros()).toMatchObject([{ id: 'a', texto: 'x' }]);
});

test('regions are saved in reading order, and what is seen on top stays on top', () => {
  abre(caja('abajo', 30), caja('encima', 20), caja('lejos', 500));
  expect(ids()).toEqual(['encima', 'abajo', 'lejos']);
  const [encima, abajo] = registros();
  expect(encima!.z).toBeGreaterThan(abajo!.z!);
  const primera = JSON.stringify(registros());
  abre(...JSON.parse(primera));
  expect(JSON.stringify(registros())).toBe(primera);
});

test('types of another version, and types whose code is on its way, are kept whole', async () => {
  let llega = (): void => {};
  const codigo = new Promise<void>((listo) => {
    llega = listo;
  });
  Document.registraPendiente('lenta', () => codigo, 'Lenta');
  const ajenas = [
    { id: 'n', type: 'holograma', x: 1, y: 1, rayos: [1, { a: 2 }] },
    { id: 'l', type: 'lenta', x: 1, y: 2, texto: 'espera' },
  ];
  abre(...ajenas);
  expect(registros()).toMatchObject(ajenas);
  doc.remove('l');
  Document.register('lenta', Caja as never);
  llega();
  await codigo;
  doc.history.undo();
  expect(doc.regions.get('l')).toBeInstanceOf(Caja);
  expect(registros()[1]).toMatchObject(ajenas[1]!);
});

test.each([
  ['covered', { y: 30, x: 0 }, 24],
  ['beside it, touching by 4 px', { y: 30, x: 96 }, 0],
  ['starting 4 px below its top', { y: 4, x: 0 }, 0],
])('a region that grew makes room for what is %s', (_, otra, baja) => {
  abre(caja('crece', 0, { h: 40 }), caja('otra', otra.y, { x: otra.x }), caja('sigue', 100, { x: 600 }));
  expect(doc.apartaDebajo(doc.regions.get('crece')!)).toBe(baja);
  expect(doc.regions.get('sigue')!.y).toBe(100 + baja);
  expect(doc.history.pila).toEqual([]);
});

test('what a step pushed away comes back with it, and goes again, also when it was put elsewhere meanwhile', () => {
  abre(caja('a', 100), caja('b', 140));
  const alturas = () => ['a', 'b'].map((id) => doc.regions.get(id)!.y);
  doc.apartaDebajo(doc.add(caja('alta', 90, { h: 50 })));
  expect(alturas()).toEqual([154, 194]);
  doc.history.undo();
  expect(alturas()).toEqual([100, 140]);
  doc.history.redo();
  expect(alturas()).toEqual([154, 194]);
  doc.move('b', 0, 300);
  doc.history.undo();
  doc.history.undo();
  expect(alturas()).toEqual([100, 140]);
});

test('several that come together keep their places, and what they cover goes on below the last of them', () => {
  abre(caja('arriba', 0), caja('a', 60), caja('b', 100), caja('aparte', 90, { x: 600 }));
  const alturas = () => [...doc.regions.values()].map((r) => r.y);
  const juntas = doc.history.batch('Pegar', () => {
    const nuevas = [50, 90, 130].map((y, i) => doc.add(caja(`n${i}`, y, { h: 20 })));
    doc.apartaJuntas(nuevas);
    return nuevas;
  });
  expect(alturas()).toEqual([0, 164, 204, 194, 50, 90, 130]);
  expect(doc.apartaJuntas(juntas)).toBe(0);
  doc.history.undo();
  expect(alturas()).toEqual([0, 60, 100, 90]);
});

test.each<[string, () => void, number[]]>([
  ['all that follows comes back', () => {}, [30, 90, 400]],
  ['what was written below meanwhile comes too', () => doc.add(caja('nueva', 500)), [30, 90, 400, 330]],
  ['what somebody has put elsewhere stays, and so do the others', () => doc.move('b', 0, 700), [200, 700, 570]],
  ['nothing passes what stands beside it', () => doc.add(caja('al lado', 120, { x: 600 })), [124, 184, 494, 120]],
  ['once somebody has put the region itself elsewhere, nobody moves', () => doc.move('crece', 0, -50), [200, 260, 570]],
])('room that a region needs no longer is given back: %s', (_, haz, esperadas) => {
  abre(caja('crece', 0, { h: 20 }), caja('a', 30), caja('b', 90), caja('c', 400));
  const alturas = () => [...doc.regions.values()].filter((r) => r.id !== 'crece').map((r) => r.y);
  const crece = doc.regions.get('crece')!;
  doc.update('crece', { texto: 'pasos' });
  doc.resize('crece', null, 186, true);
  doc.apartaDebajo(crece);
  expect(alturas()).toEqual([200, 260, 570]);
  haz();
  const { length } = doc.history.pila;
  doc.resize('crece', null, 20, true);
  doc.recogeDebajo(crece);
  expect([alturas(), doc.recogeDebajo(crece), doc.history.pila.length]).toEqual([esperadas, 0, length]);
  while (doc.history.undo());
  expect(alturas()).toEqual([30, 90, 400]);
  while (doc.history.redo());
  expect(alturas()).toEqual(esperadas);
});

test('a card that was half typed when the sheet was saved is lower once it is opened, and all below stays', () => {
  abre(caja('crece', 0, { h: 20 }), caja('a', 30));
  doc.resize('crece', null, 186, true);
  doc.apartaDebajo(doc.regions.get('crece')!);
  Object.defineProperty(doc.regions.get('crece')!, 'conLoDeAntes', { value: true });
  doc.load(structuredClone(doc.serialize()));
  doc.resize('crece', null, 20, true);
  expect([doc.recogeDebajo(doc.regions.get('crece')!), doc.regions.get('a')!.y]).toEqual([0, 200]);
});

test('room that nobody needed any more when the sheet was saved is given back once it is opened', () => {
  abre(caja('crece', 0, { h: 20 }), caja('a', 30));
  doc.resize('crece', null, 186, true);
  doc.apartaDebajo(doc.regions.get('crece')!);
  doc.resize('crece', null, 20, true);
  doc.load(structuredClone(doc.serialize()));
  expect([doc.recogeDebajo(doc.regions.get('crece')!), doc.regions.get('a')!.y]).toEqual([170, 30]);
});

test('room that a region had when the sheet was saved is given back once it is opened, unless the sheet was laid out anew', () => {
  abre(caja('crece', 0, { h: 20 }), caja('a', 30), caja('b', 90));
  doc.resize('crece', null, 186, true);
  doc.apartaDebajo(doc.regions.get('crece')!);
  const hoja = structuredClone(doc.serialize());
  const abierta = (cambia: (r: RegionRecord) => void): number[] => {
    const copia = structuredClone(hoja);
    copia.regions.forEach(cambia);
    doc.load(copia);
    expect(doc.serialize().meta.sitio).toEqual(copia.regions[1]!.y === 200 ? hoja.meta.sitio : undefined);
    doc.resize('crece', null, 20, true);
    doc.recogeDebajo(doc.regions.get('crece')!);
    return [doc.regions.get('a')!.y, doc.regions.get('b')!.y];
  };
  expect(abierta(() => {})).toEqual([30, 90]);
  expect(abierta((r) => r.id !== 'crece' && (r.y = Number(r.y) + 40))).toEqual([240, 300]);
});

test('a region gives room back once, and only when it is lower than it was, also after the sheet was opened', () => {
  abre(caja('crece', 0, { h: 20 }), caja('a', 100), caja('b', 140));
  const alturas = () => ['a', 'b'].map((id) => doc.regions.get(id)!.y);
  const mide = (h: number) => {
    const antes = doc.regions.get('crece')!.h!;
    doc.resize('crece', null, h, true);
    const r = doc.regions.get('crece')!;
    if (h > antes) doc.apartaDebajo(r);
    else doc.recogeDebajo(r);
    return alturas();
  };
  doc.update('crece', { texto: 'pasos' });
  expect(mide(186)).toEqual([200, 240]);
  doc.load(structuredClone(doc.serialize()));
  // a letter that this computer draws a little lower
  expect(mide(184)).toEqual([200, 240]);
  expect(mide(20)).toEqual([100, 140]);
  doc.add(caja('nueva', 500));
  doc.move('nueva', 0, 600);
  expect(mide(10)).toEqual([100, 140]);
  expect(mide(206)).toEqual([220, 260]);
  doc.add(caja('otra', 500));
  expect(mide(20)).toEqual([100, 140]);
  doc.move('otra', 0, 800);
  expect(mide(5)).toEqual([100, 140]);
});

test('room made inside a batch belongs to it', () => {
  abre(caja('a', 0, { h: 20 }), caja('b', 30), caja('c', 500));
  doc.move('c', 0, 400);
  doc.history.batch('Insertar tabla', () => {
    doc.apartaDebajo(doc.add(caja('t', 10, { h: 60 })));
    doc.resize('a', 100, 90);
    doc.apartaDebajo(doc.regions.get('a')!);
  });
  const alturas = () => ['b', 'c'].map((id) => doc.regions.get(id)!.y);
  const despues = alturas();
  doc.history.undo();
  expect(alturas()).toEqual([30, 400]);
  doc.history.redo();
  expect(alturas()).toEqual(despues);
  doc.history.undo();
  doc.history.undo();
  expect(alturas()).toEqual([30, 500]);
});

test('nothing makes room for tracing paper, nor moves away from a text that flows round it', () => {
  abre(caja('texto', 0, { h: 100 }), caja('calco', 20), caja('foto', 50), caja('abajo', 110));
  const [texto, calco] = ['texto', 'calco'].map((id) => doc.regions.get(id)!);
  Object.assign(texto!, { envuelve: true, _altoVisto: 80 });
  Object.assign(calco!, { calco: true, h: 300 });
  expect([doc.apartaDebajo(calco!), doc.apartaDebajo(texto!)]).toEqual([0, 4]);
  expect(registros().map((r) => r.y)).toEqual([0, 20, 50, 114]);
});

test.each<[string, nuevo: boolean, trazo: [y: number, h: number], baja: boolean]>([
  ['a ring round the line goes down with it', false, [52, 36], true],
  ['… also where the new line takes its place', true, [52, 36], true],
  ['… but not one round the line above', false, [22, 36], false],
  ['… nor marks on both', false, [22, 66], false],
  ['a figure beside the lines stays', false, [52, 300], false],
])('room above a line: %s', (_, nuevo, [y, h], baja) => {
  abre(caja('a', 0), caja('b', 30), caja('c', 60), caja('d', 90), caja('calco', y, { h }));
  const calco = doc.regions.get('calco')!;
  Object.assign(calco, { calco: true, x: h > 100 ? 200 : 0 });
  if (nuevo) doc.apartaDebajo(doc.add(caja('n', 54)));
  else doc.apartaDebajo(doc.regions.get('b')!, 50);
  expect(doc.regions.get('c')!.y).toBeGreaterThan(60);
  expect(calco.y - y).toBe(baja ? doc.regions.get('c')!.y - 60 : 0);
});

test('a frame round an exercise stays when a line is put in at its top, where there is room', () => {
  abre(caja('a', 60), caja('b', 90), caja('calco', 15, { h: 160 }));
  Object.assign(doc.regions.get('calco')!, { calco: true });
  doc.apartaDebajo(doc.add(caja('n', 48)));
  expect(['a', 'b', 'calco'].map((id) => doc.regions.get(id)!.y)).toEqual([82, 112, 15]);
});

test('regions that are put elsewhere take along what lies on them, as one step or in silence', () => {
  abre(
    ...[caja('texto', 0, { h: 100 }), caja('foto', 50), caja('calco', 55), caja('formula', 120), caja('lejos', 315)],
    caja('dibujo', 125, { h: 200 }),
  );
  const sitios = () => registros().map((r) => [r.id, r.x, r.y]);
  const antes = sitios();
  Object.assign(doc.regions.get('texto')!, { envuelve: true });
  for (const id of ['calco', 'dibujo']) Object.assign(doc.regions.get(id)!, { calco: true });
  const lugares = [
    { id: 'texto', x: 10, y: 400 },
    { id: 'formula', x: 0, y: 150.4 },
    { id: 'lejos', x: 0, y: 315 },
    { id: 'nadie', x: 0, y: 0 },
  ];
  const movidas = [
    ['formula', 0, 150],
    ['dibujo', 0, 155],
    ['lejos', 0, 315],
    ['texto', 10, 400],
    ['foto', 10, 450],
    ['calco', 10, 455],
  ];
  doc.recoloca(lugares, { label: 'Encajar' });
  expect([sitios(), doc.history.pila.map((p) => p.label)]).toEqual([movidas, ['Encajar']]);
  doc.history.undo();
  expect(sitios()).toEqual(antes);
  doc.history.redo();
  doc.recoloca(lugares);
  expect([sitios(), doc.history.pila.length]).toEqual([movidas, 1]);
  doc.history.undo();
  const sucia: boolean[] = [];
  doc.on('change', () => sucia.push(!doc.apartando));
  doc.recoloca(lugares, { callado: true });
  expect([sitios(), doc.history.pila.length, sucia.includes(true)]).toEqual([movidas, 0, false]);
});

test('what grows because a step was taken back or made again moves nothing: it stood like that before', () => {
  abre(caja('crece', 0, { h: 60 }), caja('encima', 30));
  const aparta = (): number => doc.apartaDebajo(doc.regions.get('crece')!);
  doc.resize('crece', 100, 59);
  doc.history.undo();
  expect(aparta()).toBe(0);
  doc.history.redo();
  expect(aparta()).toBe(0);
  doc.resize('crece', 100, 70);
  expect(aparta()).toBe(54);
});

test('a step begun right after another was taken back makes its room, and gives it back', () => {
  abre(caja('encima', 0, { h: 20 }), caja('sigue', 30));
  doc.remove('encima');
  doc.history.undo();
  doc.history.batch('Insertar', () => {
    doc.apartaDebajo(doc.regions.get('encima')!, 50);
    doc.add(caja('nueva', 30));
  });
  expect(doc.regions.get('sigue')!.y).toBe(70);
  doc.history.undo();
  expect(doc.regions.get('sigue')!.y).toBe(30);
});

test('what moved under a late answer is back where it began once all is taken back, and comes again', () => {
  vi.useFakeTimers();
  try {
    abre(caja('crece', 0, { h: 20 }), caja('otra', 200), caja('sigue', 300));
    const alturas = () => ['otra', 'sigue'].map((id) => doc.regions.get(id)!.y);
    doc.move('otra', 0, 40);
    vi.advanceTimersByTime(3000);
    doc.resize('crece', null, 60, true);
    doc.apartaDebajo(doc.regions.get('crece')!);
    expect(alturas()).toEqual([74, 334]);
    doc.history.undo();
    expect(alturas()).toEqual([200, 300]);
    doc.history.redo();
    expect(alturas()).toEqual([74, 334]);
  } finally {
    vi.useRealTimers();
  }
});

test.each<[string, () => void]>([
  ['moved', () => doc.move('otra', 300, 0)],
  ['deleted', () => doc.remove('otra')],
])('room that is given back once another region was %s comes back with that one', (_, haz) => {
  vi.useFakeTimers();
  try {
    abre(caja('otra', 0), caja('crece', 100, { h: 20 }), caja('sigue', 140));
    const mide = (h: number): Region => {
      doc.resize('crece', null, h, true);
      return doc.regions.get('crece')!;
    };
    doc.update('crece', { texto: 'una' });
    doc.apartaDebajo(mide(100));
    vi.advanceTimersByTime(3000);
    haz();
    const [bajo, cuando] = [mide(20), Date.now()];
    vi.advanceTimersByTime(600);
    doc.recogeDebajo(bajo, cuando);
    const alturas = [doc.regions.get('sigue')!.y];
    while (doc.history.undo()) alturas.push(doc.regions.get('sigue')!.y);
    expect(alturas).toEqual([140, 214, 140]);
  } finally {
    vi.useRealTimers();
  }
});

test('room that a moved region makes long afterwards goes back with its move', () => {
  vi.useFakeTimers();
  try {
    abre(caja('movida', 0, { h: 20 }), caja('sigue', 100));
    doc.update('movida', { texto: 'una' });
    doc.move('movida', 0, 90);
    vi.advanceTimersByTime(3000);
    doc.apartaDebajo(doc.regions.get('movida')!);
    expect(doc.regions.get('sigue')!.y).toBe(124);
    doc.history.undo();
    expect(doc.regions.get('sigue')!.y).toBe(100);
  } finally {
    vi.useRealTimers();
  }
});

test('what moved because a field was opened goes back with what is typed there', () => {
  abre(caja('crece', 0, { h: 20 }), caja('otra', 40));
  const r = doc.regions.get('crece')!;
  doc.resize('crece', null, 60, true);
  r.el = { matches: (s: string) => s === ':focus-within' } as never;
  doc.apartaDebajo(r);
  r.el = null;
  expect(doc.regions.get('otra')!.y).toBe(74);
  doc.update('crece', { texto: 'ab' });
  doc.history.undo();
  expect(doc.regions.get('otra')!.y).toBe(40);
  doc.history.redo();
  expect(doc.regions.get('otra')!.y).toBe(74);
});

test('what a new region moves when its size comes late goes back with it, and comes again', () => {
  vi.useFakeTimers();
  try {
    abre(caja('abajo', 100), caja('otra', 300));
    const alturas = () => ['abajo', 'otra'].map((id) => doc.regions.get(id)!.y);
    doc.add(caja('nueva', 50, { h: 20 }));
    doc.move('otra', 0, 400);
    vi.advanceTimersByTime(3000);
    doc.resize('nueva', null, 100, true);
    doc.apartaDebajo(doc.regions.get('nueva')!);
    const despues = alturas();
    expect(despues).toEqual([164, 464]);
    doc.history.undo();
    expect(alturas()).toEqual([164, 300]);
    doc.history.undo();
    expect(alturas()).toEqual([100, 300]);
    doc.history.redo();
    doc.history.redo();
    expect(alturas()).toEqual(despues);
  } finally {
    vi.useRealTimers();
  }
});

test('what typing pushes away comes back with the step that it becomes', () => {
  abre(caja('escrita', 0, { h: 20 }), caja('b', 40));
  const r = doc.regions.get('escrita')!;
  (r as BaseRegion).escribe({ texto: 'una' }, 1e6);
  doc.resize('escrita', null, 100, true);
  doc.apartaDebajo(r);
  expect(doc.regions.get('b')!.y).toBe(114);
  doc.history.undo();
  expect([doc.regions.get('b')!.y, r.data.texto]).toEqual([40, '']);
  doc.history.redo();
  expect([doc.regions.get('b')!.y, r.data.texto]).toEqual([114, 'una']);
});

test('what typing pushed away that came to nothing goes back too, also when it was put elsewhere afterwards', () => {
  abre(caja('escrita', 0, { h: 20 }), caja('b', 40));
  const r = doc.regions.get('escrita') as BaseRegion;
  r.escribe({ texto: 'una' }, 1e6);
  doc.resize('escrita', null, 100, true);
  doc.apartaDebajo(r);
  r.escribe({ texto: '' }, 1e6);
  r._commitNow();
  expect(doc.history.pila).toEqual([]);
  doc.move('b', 0, 300);
  doc.update('escrita', { texto: 'dos' });
  while (doc.history.undo());
  expect(doc.regions.get('b')!.y).toBe(40);
});

test.each([1, 2, 3, 4, 5, 6, 7, 8])(
  'whatever grows, and whenever, all stands as at first once all is taken back (seed %d)',
  (semilla) => {
    vi.useFakeTimers();
    try {
      const al = azar(semilla * 977);
      const de = (n: number): number => Math.floor(al() * n);
      abre(...Array.from({ length: 8 }, (_, i) => caja(`c${i}`, 40 * i + 0.5, { h: 20 })));
      const sitios = (): string => JSON.stringify([...doc.regions.values()].map((r) => [r.id, r.x, r.y]).sort());
      const antes = sitios();
      for (let paso = 0; paso < 60; paso++) {
        const r = [...doc.regions.values()][de(doc.regions.size)]!;
        vi.advanceTimersByTime([10, 3000][de(2)]!);
        const que = de(7);
        if (que === 0) doc.move(r.id, r.x, de(500));
        else if (que === 1) doc.add(caja(`n${paso}`, de(400), { h: 20 }));
        else if (que === 2 && doc.regions.size > 4) doc.remove(r.id);
        else if (que === 3) doc.history.undo();
        else if (que === 4) doc.history.redo();
        else if (que === 5) doc.update(r.id, { texto: `t${paso}`, y: r.y + de(30) });
        else if (doc.history.pila.some((p) => p.de?.includes(r.id))) {
          const antes = r.h ?? 20;
          doc.resize(r.id, null, 20 + de(90), true);
          if (r.h! > antes) doc.apartaDebajo(r);
          else doc.recogeDebajo(r);
        }
      }
      while (doc.history.undo());
      expect(sitios()).toBe(antes);
    } finally {
      vi.useRealTimers();
    }
  },
);

test('what begins a page waits until the room before it is full, and comes back there', () => {
  abre(caja('crece', 0, { h: 20 }), caja('a', 30, { h: 20 }), caja('página', 200), caja('b', 260), caja('otra', 500));
  doc.empiezaPagina = (y) => y === 200 || y === 500;
  const alturas = () => ['a', 'página', 'b', 'otra'].map((id) => doc.regions.get(id)!.y);
  const mide = (h: number) => {
    const r = doc.regions.get('crece')!;
    const crece = h > r.h!;
    doc.resize('crece', null, h, true);
    if (crece) doc.apartaDebajo(r);
    else doc.recogeDebajo(r);
    return alturas();
  };
  doc.update('crece', { texto: 'pasos' });
  expect(mide(120)).toEqual([134, 200, 260, 500]);
  expect(mide(220)).toEqual([234, 278, 338, 500]);
  doc.load(structuredClone(doc.serialize()));
  expect(mide(120)).toEqual([134, 200, 260, 500]);
  expect(mide(20)).toEqual([30, 200, 260, 500]);
  doc.empiezaPagina = () => false;
});
