import { bonito } from '../../../math/circuito/comun/palabras';
import { mismo } from '../../../math/circuito/comun/puntos';
import type { Elegida, ListaCircuito, ModeloCircuito, P2 } from '../../../math/circuito/comun/tipos';
import { type Clase, LISTA_DE, nuevosIds } from '../../../math/circuito/editor';
import { TORV } from '../../../torv';
import { radioDe } from '../gestos/medidas';
import { nombrePieza } from '../pinta/nombres';
import type { CircuitoRegion } from '../region';
import type { Anotacion, Tocada } from '../tipos';

export interface FichaAnotacion {
  herr: Anotacion;
  nombre: string;
  /** What the palette and the footer say of it. */
  largo: string;
  busca: string;
}

export const ANOTACIONES: readonly FichaAnotacion[] = [
  {
    herr: 'tierra',
    nombre: 'Tierra',
    largo: 'Tierra: el nodo de 0 V, un clic en un punto',
    busca: 'masa gnd referencia cero',
  },
  {
    herr: 'rotulo',
    nombre: 'Nodo',
    largo: 'Nombre de un nodo: un clic en un cable o en un borne',
    busca: 'etiqueta rotulo punto nombre',
  },
  {
    herr: 'corriente',
    nombre: 'Corriente',
    largo: 'Flecha de corriente: arrastre en el sentido en que la quiere',
    busca: 'intensidad flecha sentido',
  },
  {
    herr: 'lazo',
    nombre: 'Malla',
    largo: 'Corriente de malla: arrastre desde el centro de la malla',
    busca: 'lazo arco corriente',
  },
  {
    herr: 'tension',
    nombre: 'Tensión',
    largo: 'Tensión: un clic en una pieza la marca con + y −',
    busca: 'polaridad mas menos voltaje',
  },
  { herr: 'texto', nombre: 'Texto', largo: 'Texto: un clic donde lo quiere', busca: 'nota letrero escribir' },
];

const LETRAS: Readonly<Record<Clase, string>> = {
  pieza: 'p',
  cable: 'c',
  tierra: 't',
  rotulo: 'n',
  corriente: 'i',
  lazo: 'm',
  texto: 'x',
  tension: 'u',
};

/** The next free name of a drawn current: I_1, I_2… */
export function nombreCorriente({ corrientes, lazos }: ModeloCircuito): string {
  const usados = new Set([...corrientes, ...lazos].map((c) => bonito(c.texto)));
  let n = 1;
  while (usados.has(bonito(`I_${n}`))) n++;
  return `I_${n}`;
}

/** Adds an element under an id of its own, and selects it. */
export function agrega<K extends Clase>(
  r: CircuitoRegion,
  k: K,
  dato: Omit<ModeloCircuito[(typeof LISTA_DE)[K] & ListaCircuito][number], 'id'>,
  etiqueta: string,
): void {
  const lista = LISTA_DE[k];
  const id = nuevosIds(r.modelo)(LETRAS[k]);
  r._guarda({ ...r.modelo, [lista]: [...r.modelo[lista], { ...dato, id }] }, etiqueta);
  if (r.modelo[lista].some((x) => x.id === id)) r.elige([{ k, id } as Elegida]);
}

async function pide(r: CircuitoRegion, titulo: string, label: string, ok: string, pon: (texto: string) => void) {
  const texto = (await TORV.App?.prompt({ title: titulo, label, ok }))?.trim();
  if (texto && r.doc.regions.get(r.id) === r) pon(texto);
}

const pideRotulo = (r: CircuitoRegion, p: P2): Promise<void> =>
  pide(r, 'Nombre del nodo', 'Cómo se llama este nodo (por ejemplo a, b, V_1):', 'Poner', (texto) =>
    agrega(r, 'rotulo', { p, texto: texto.slice(0, 24) }, 'Nombrar nodo'),
  );

const pideTexto = (r: CircuitoRegion, p: P2): Promise<void> =>
  pide(r, 'Texto sobre el esquema', 'Qué dice (por ejemplo «Malla 1» o «Supernodo»):', 'Poner', (texto) =>
    agrega(r, 'texto', { p, texto: texto.slice(0, 120), tono: 'tinta' }, 'Poner un texto'),
  );

function ponTension(r: CircuitoRegion, toca: Tocada | null): void {
  const p = toca && ['pieza', 'etq'].includes(toca.k) ? r.modelo.piezas.find((x) => x.id === toca.id) : undefined;
  if (!p) {
    const aviso = 'Tensión: haga clic sobre la pieza cuya tensión quiere marcar con + y −.';
    TORV.App?.toast(aviso, { tipo: 'info', ms: 3500 });
    return;
  }
  const texto = p.rotulo ? `V_${p.rotulo.replaceAll('_', '')}`.slice(0, 24) : 'V';
  const de = p.rotulo ? nombrePieza(p) : 'la pieza';
  agrega(r, 'tension', { pieza: p.id, texto, lado: p.lado === 1 ? -1 : 1 }, `Marcar la tensión de ${de}`);
}

/** Puts a note where it was clicked, dragged or dropped. */
export function ponAnotacion(
  r: CircuitoRegion,
  t: Anotacion,
  desde: P2,
  hasta: P2 | null = null,
  toca: Tocada | null = null,
): void {
  const enRejilla: P2 = [Math.round(desde[0]), Math.round(desde[1])];
  const texto = nombreCorriente(r.modelo);
  switch (t) {
    case 'tierra':
      agrega(r, 'tierra', { p: enRejilla }, 'Poner tierra');
      break;
    case 'rotulo':
      void pideRotulo(r, enRejilla);
      break;
    case 'texto':
      void pideTexto(r, desde);
      break;
    case 'tension':
      ponTension(r, toca);
      break;
    case 'corriente': {
      const b: P2 = hasta && !mismo(hasta, desde) ? hasta : [desde[0] + 2, desde[1]];
      agrega(r, 'corriente', { a: desde, b, texto, lado: 1 }, 'Dibujar una corriente');
      break;
    }
    case 'lazo': {
      const lazo = { c: desde, r: radioDe(desde, hasta), texto, sentido: 'horario' } as const;
      agrega(r, 'lazo', lazo, 'Dibujar una corriente de malla');
      break;
    }
  }
}
