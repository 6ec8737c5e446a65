/*
 * Connects a scene to the shared palette box: which entries it offers, the style of the selected
 * object, and the controls for its kind. A change from a control is written to s.estilos for each
 * id of the entry, then the box is told through hecho, then a frame is requested and the host's
 * onStyle is called. s.estilos holds the palette's own styles by object id, and resetting an entry
 * deletes them there.
 */
import { hexDe } from '../color';
import {
  casilla,
  casillas,
  colores,
  type Deslizador,
  deslizador,
  type Eleccion,
  eleccion,
  enPorCien,
  GROSOR,
  LINEA,
  SE_VE,
  TAMANO,
} from '../paleta';
import { hacePaleta, type Paleta } from '../paleta/caja';
import { temaDe } from './ciclo';
import { candidatosPaleta } from './entradas';
import { estiloDe } from './estilo';
import type { EntradaPaleta, EstiloEscena, TipoEscena } from './tipos';
import type { Vivo3D } from './vivo';

type Numerica = 'grosor' | 'radio' | 'opacidad';
type Escogida = 'estilo' | 'punta';
type Casilla = 'borde' | 'alambre' | 'sector' | 'visible';

/**
 * The limits come after the spread, so they replace those of the shared slider. The radius range,
 * 2.5 to 14, equals the clamp in pintaPunto.
 */
const NUMERICAS: Record<Numerica, Deslizador> = {
  grosor: { ...GROSOR, min: 0.5, max: 8 },
  radio: { ...TAMANO, min: 2.5, max: 14 },
  opacidad: { rotulo: 'Opacidad', titulo: 'Opacidad', min: 0.05, max: 1, paso: 0.05, muestra: enPorCien },
};

const ESCOGIDAS: Record<Escogida, Eleccion> = {
  estilo: LINEA,
  punta: {
    ...{ rotulo: 'Punta', titulo: 'Punta del vector' },
    opciones: [
      ['flecha', 'Flecha'],
      ['ninguna', 'Sin punta'],
    ],
  },
};

/**
 * The key visible is in no list of CONTROLES; controles adds it for every kind.
 */
const CASILLAS: Record<Casilla, { rotulo: string; titulo: string }> = {
  borde: { rotulo: 'Borde', titulo: 'Dibujar el contorno del polígono' },
  alambre: { rotulo: 'Malla', titulo: 'Dibujar la malla de la superficie' },
  sector: { rotulo: 'Sector', titulo: 'Rellenar el sector del ángulo' },
  visible: SE_VE,
};

/** What each kind lets be changed: what its painter heeds. */
const CONTROLES: Record<TipoEscena, readonly (Numerica | Escogida | Casilla)[]> = {
  vector: ['grosor', 'punta'],
  punto: ['radio'],
  texto: [],
  linea: ['grosor', 'estilo'],
  poligono: ['grosor', 'opacidad', 'borde'],
  superficie: ['opacidad', 'alambre'],
  arco: ['grosor', 'sector'],
};

/**
 * Null when no object in the scene has the selected id.
 */
function estiloElegido(s: Vivo3D): EstiloEscena | null {
  const o = s.objs.find((otro) => otro.id === s.sel);
  return o ? estiloDe(o, s.estilos.get(o.id!), temaDe(s).tema) : null;
}

function avisa(s: Vivo3D, { id, ids }: EntradaPaleta): void {
  s.pide();
  // Reports the selected member of a group, and the entry's own id when nothing is selected.
  const suyo = s.sel ?? id;
  const estilo = s.estilos.get(suyo);
  try {
    // The host gets copies, so changing them does not touch the stored style or the entry. A null
    // style means the palette holds none for this id.
    s.cfg.onStyle?.(suyo, estilo ? { ...estilo } : null, [...ids]);
  } catch {
    // the change stands; what the host makes of it is its own
  }
}

/** Changes one thing of a whole group. From then on each member's style is the palette's. */
function aplica<C extends keyof EstiloEscena>(
  s: Vivo3D,
  { ids }: EntradaPaleta,
  clave: C,
  valor: EstiloEscena[C],
): void {
  const elegido = s.objs.find((o) => o.id === s.sel);
  const { tema } = temaDe(s);
  for (const uno of ids) {
    // An id that is no longer in the scene borrows the selected object as its base; without either
    // it is skipped.
    const o = s.objs.find((otro) => otro.id === uno) ?? elegido;
    const suyo = s.estilos.get(uno);
    // Later spreads win: the resolved style, then what the palette had stored, then the new value.
    // Changing only the width therefore stores the colour and the rest as well.
    if (o) s.estilos.set(uno, { ...estiloDe(o, suyo, tema), ...suyo, [clave]: valor });
  }
}

/**
 * Needs a selected object, because the style is read without a check for null.
 */
function controles(s: Vivo3D, entrada: EntradaPaleta, hecho: () => void): HTMLElement[] {
  const e = estiloElegido(s)!;
  // The value is stored before the host hears of it, since avisa reads it back from s.estilos.
  const pon = <C extends keyof EstiloEscena>(clave: C, valor: EstiloEscena[C]): void => {
    aplica(s, entrada, clave, valor);
    hecho();
    avisa(s, entrada);
  };
  const suyos = CONTROLES[entrada.tipo] ?? [];
  const filas = suyos.flatMap((clave) => {
    if (clave in NUMERICAS) {
      const k = clave as Numerica;
      // A missing or zero radius starts the slider at 5, the default that pintaPunto also uses.
      return [deslizador(NUMERICAS[k], e[k] || 5, (v) => pon(k, v))];
    }
    // Checkbox keys are passed over here and gathered below into one row. A polygon gets sliders
    // for grosor and opacidad, then checkboxes for borde and visible.
    if (!(clave in ESCOGIDAS)) return [];
    const k = clave as Escogida;
    return [eleccion(ESCOGIDAS[k], e[k], (v) => pon(k, v as never))];
  });
  const marcas = ([...suyos, 'visible'] as const)
    .filter((clave): clave is Casilla => clave in CASILLAS)
    .map((k) => casilla(CASILLAS[k], e[k], (v) => pon(k, v)));
  const color = hexDe(temaDe(s).rgba(e.color).slice(0, 3));
  return [colores(color, (c) => pon('color', c)), ...filas, casillas(marcas)];
}

function original(s: Vivo3D, entrada: EntradaPaleta): void {
  // Deleting comes first, so that avisa finds no stored style for these ids and reports null.
  for (const id of entrada.ids) s.estilos.delete(id);
  avisa(s, entrada);
}

export const conPaleta = (s: Vivo3D): Paleta =>
  hacePaleta(s, {
    clase: 'gg3-pal',
    titulo: 'Qué objeto de la escena se está estilizando',
    // Read anew at each call, so the entries follow the objects the scene has then.
    entradas: () => candidatosPaleta(s.objs),
    estilo: () => estiloElegido(s),
    controles: (entrada, hecho) => controles(s, entrada, hecho),
    original: (entrada) => original(s, entrada),
    pide: () => s.pide(),
  });
