import { hexDe } from '../color';
import { el } from '../dom';
import {
  casilla,
  casillas,
  colores,
  type Deslizador,
  deslizador,
  type Eleccion,
  eleccion,
  enNumero,
  enPorCien,
  hayCambio,
} from '../paleta';
import { temaDe } from './ciclo';
import { candidatosPaleta } from './entradas';
import { estiloDe } from './estilo';
import type { EntradaPaleta, EstiloEscena, TipoEscena } from './tipos';
import type { Vivo3D } from './vivo';

type Numerica = 'grosor' | 'radio' | 'opacidad';
type Escogida = 'estilo' | 'punta';
type Casilla = 'borde' | 'alambre' | 'sector' | 'visible';

const NUMERICAS: Record<Numerica, Deslizador> = {
  grosor: { rotulo: 'Grosor', titulo: 'Grosor del trazo', min: 0.5, max: 8, paso: 0.5, muestra: enNumero },
  radio: { rotulo: 'Tamaño', titulo: 'Tamaño del punto', min: 2.5, max: 14, paso: 0.5, muestra: enNumero },
  opacidad: { rotulo: 'Opacidad', titulo: 'Opacidad', min: 0.05, max: 1, paso: 0.05, muestra: enPorCien },
};

const ESCOGIDAS: Record<Escogida, Eleccion> = {
  estilo: {
    ...{ rotulo: 'Línea', titulo: 'Tipo de línea' },
    opciones: [
      ['solid', 'Continua'],
      ['dash', 'A trazos'],
      ['dot', 'De puntos'],
      ['dashdot', 'Trazo y punto'],
    ],
  },
  punta: {
    ...{ rotulo: 'Punta', titulo: 'Punta del vector' },
    opciones: [
      ['flecha', 'Flecha'],
      ['ninguna', 'Sin punta'],
    ],
  },
};

const CASILLAS: Record<Casilla, { rotulo: string; titulo: string }> = {
  borde: { rotulo: 'Borde', titulo: 'Dibujar el contorno del polígono' },
  alambre: { rotulo: 'Malla', titulo: 'Dibujar la malla de la superficie' },
  sector: { rotulo: 'Sector', titulo: 'Rellenar el sector del ángulo' },
  visible: { rotulo: 'Se ve', titulo: 'Ocultar o volver a enseñar este objeto' },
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

function avisa(s: Vivo3D, id: string, ids: string[], estilo: Partial<EstiloEscena> | null): void {
  s.pide();
  try {
    s.cfg.onStyle?.(id, estilo && { ...estilo }, [...ids]);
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
  const id = s.sel ?? ids[0]!;
  const elegido = s.objs.find((o) => o.id === id);
  const { tema } = temaDe(s);
  for (const uno of ids) {
    const o = s.objs.find((otro) => otro.id === uno) ?? elegido;
    const suyo = s.estilos.get(uno);
    if (o) s.estilos.set(uno, { ...estiloDe(o, suyo, tema), ...suyo, [clave]: valor });
  }
  avisa(s, id, ids, s.estilos.get(id) ?? {});
}

/** The palette: what is chosen gets another colour, width, size… and can go back to its own. */
export function hacePaleta(s: Vivo3D): HTMLElement {
  const caja = el('div', { class: 'gg3-pal', role: 'group', aria: { label: 'Colores y trazos' }, hidden: true });

  const cambia = hayCambio();
  const estilo = (): EstiloEscena | null => {
    const o = s.objs.find((otro) => otro.id === s.sel);
    return o ? estiloDe(o, s.estilos.get(o.id!), temaDe(s).tema) : null;
  };
  const estado = (): unknown => [candidatosPaleta(s.objs), s.sel, estilo()];

  const controles = (entrada: EntradaPaleta, e: EstiloEscena): HTMLElement[] => {
    const pon = <C extends keyof EstiloEscena>(clave: C, valor: EstiloEscena[C]): void => {
      aplica(s, entrada, clave, valor);
      // The control that was moved shows it already.
      cambia(estado());
    };
    const suyos = CONTROLES[entrada.tipo] ?? [];
    const filas = suyos.flatMap((clave) => {
      if (clave in NUMERICAS) {
        const k = clave as Numerica;
        return [deslizador(NUMERICAS[k], e[k] || 5, (v) => pon(k, v))];
      }
      if (!(clave in ESCOGIDAS)) return [];
      const k = clave as Escogida;
      return [eleccion(ESCOGIDAS[k], e[k], (v) => pon(k, v as never))];
    });
    const marcas = ([...suyos, 'visible'] as const)
      .filter((clave): clave is Casilla => clave in CASILLAS)
      .map((k) => casilla(CASILLAS[k], e[k], (v) => pon(k, v)));
    const color = hexDe(temaDe(s).rgba(e.color).slice(0, 3));
    return [colores(color, (c) => pon('color', c)), ...filas, casillas(marcas)];
  };

  const pinta = (): void => {
    if (caja.hidden) return;
    const entradas = candidatosPaleta(s.objs);
    const actual = entradas.find(({ ids }) => s.sel !== null && ids.includes(s.sel)) ?? entradas[0];
    if (!actual) {
      cambia(null);
      caja.replaceChildren(el('p', null, 'No hay objetos que estilizar'));
      return;
    }
    if (s.sel === null || !actual.ids.includes(s.sel)) {
      s.sel = actual.id;
      s.pide();
    }
    const e = estilo();
    if (!cambia(estado()) || !e) return;
    const cual: Eleccion = {
      ...{ rotulo: 'Objeto', titulo: 'Qué objeto de la escena se está estilizando', clase: 'gg3-cual' },
      opciones: entradas.map((e) => [e.id, e.nombre] as const),
    };
    const elige = eleccion(cual, actual.id, (id) => {
      s.sel = id;
      s.pide();
      pinta();
      caja.querySelector<HTMLElement>('.gg3-cual')?.focus();
    });
    const original = el(
      'button',
      {
        ...{ type: 'button', class: 'torv-btn is-sm' },
        title: 'Devolver este objeto al color y al trazo que le puso el laboratorio',
      },
      'Estilo original',
    );
    original.addEventListener('click', () => {
      for (const id of actual.ids) s.estilos.delete(id);
      avisa(s, s.sel ?? actual.id, actual.ids, null);
      pinta();
      caja.querySelector<HTMLElement>('button.torv-btn')?.focus();
    });
    caja.replaceChildren(elige, ...controles(actual, e), original);
  };

  const muestra = (si: boolean): void => {
    const dentro = caja.contains(document.activeElement);
    caja.hidden = !si;
    if (si) pinta();
    else {
      cambia(null);
      caja.replaceChildren();
      if (dentro) s.canvas.focus({ preventScroll: true });
    }
    s.sincroniza();
  };
  s.vida.en(caja, 'keydown', (ev) => {
    if (ev.key !== 'Escape') return;
    ev.stopPropagation();
    muestra(false);
  });
  Object.assign(s, { repintaPaleta: pinta, muestraPaleta: muestra, paletaAbierta: () => !caja.hidden });
  return caja;
}
