import { claveDe } from '../../paleta/entradas';
import { solapa } from '../geometria';
import { anchoDeTexto } from '../pintor';
import type {
  CuadroPlano,
  Estilo,
  LineaPlano,
  ObjetoPlano,
  Pintor,
  Recuadro,
  Tema,
  TramoPrincipal,
  Ventana,
} from '../tipos';
import { cajaDe, mapas } from '../vista';
import { estiloEn, type Vivo } from '../vivo';
import { type Tirada, tiradas } from './camino';

/** A paint, with what the kit itself needs of its plane. */
export interface Cuadro extends CuadroPlano {
  readonly plano: Vivo;
  readonly enPantalla: boolean;
  /** Only for who can take hold of it, not on paper: what is selected and pointed at. */
  readonly conMandos: boolean;
  /** What the host's buttons take of the first line above the drawing. */
  readonly botonera: number | undefined;
  /** The screen shows something that moves: another paint follows once it rests. */
  readonly enMarcha: boolean;
  /** Tokens and names as colours. */
  tinta(color: string): string;
  /** What is seen of a line, worked out once for the line, its band and the labels that avoid it. */
  camino(o: LineaPlano): Tirada[];
  /** The width of a text, measured with the screen's canvas also for exports. */
  mide(t: string, tam?: number, bold?: boolean, sub?: boolean): number;
}

interface Encargo {
  p: Pintor;
  W: number;
  H: number;
  v: Ventana;
  tema: Tema;
  tinta(color: string): string;
  leyenda?: boolean;
  /** Lines above the drawing. */
  renglones: number;
  enPantalla?: boolean;
  enMarcha?: boolean;
}

/** Pixels around the view that the ends of a cut line, and its width, stay out of sight in. */
const MARGEN = 24;

/**
 * On the screen a line may pass so far, in points of the screen, beside those of its own that it leaves out: at rest
 * less than anybody sees, and while it moves what spares a browser without a graphics card a third of its work.
 */
const FINO = { quieto: 0.05, enMarcha: 0.2 };

/** Thinner or fainter lines hide nothing. */
const esPrincipal = ({ tipo }: ObjetoPlano, { grosor, alpha }: Estilo): boolean =>
  tipo === 'vector' || (tipo === 'linea' && grosor >= 1.8 && alpha === 1);

function tramosPrincipales(c: Cuadro): TramoPrincipal[] {
  const todos: TramoPrincipal[] = [];
  for (const { o, e } of c.objs) {
    if (!esPrincipal(o, e) || (o.tipo !== 'linea' && o.tipo !== 'vector')) continue;
    const clave = claveDe(o);
    for (const { pts } of o.tipo === 'vector' ? tiradas(c, [o.de, o.a], 0) : c.camino(o)) {
      for (let i = 1; i < pts.length; i++) todos.push({ a: pts[i - 1]!, b: pts[i]!, clave });
    }
  }
  return todos;
}

export function haceCuadro(plano: Vivo, encargo: Encargo): Cuadro {
  const { W, H, v, tema, tinta, leyenda = plano.op.leyenda } = encargo;
  const caja: Recuadro = cajaDe(W, H, plano.op.reglas, encargo.renglones);
  const { X, Y } = mapas(v, caja);
  const objs = plano.objs.map((o) => {
    const e = estiloEn(plano, o, tema.acento);
    return { o, e: { ...e, color: tinta(e.color) } };
  });
  let principales: TramoPrincipal[] | undefined;
  const caminos = new Map<LineaPlano, Tirada[]>();
  const enMarcha = !!encargo.enMarcha;
  const fino = encargo.enPantalla ? (FINO[enMarcha ? 'enMarcha' : 'quieto'] * W) / plano.canvas.width : 0;
  const conMandos = !!encargo.enPantalla && !plano.enPapel;
  const cuadro: Cuadro = {
    p: encargo.p,
    W,
    H,
    caja,
    v,
    X,
    Y,
    op: { ...plano.op, leyenda },
    botonera: encargo.enPantalla ? plano.cfg.botonera : undefined,
    tema,
    objs: objs.filter(({ o, e }) => e.visible && (conMandos || !o.mando)),
    ocupado: [],
    principales: () => (principales ??= tramosPrincipales(cuadro)),
    plano,
    enPantalla: !!encargo.enPantalla,
    conMandos,
    enMarcha,
    tinta,
    camino: (o) => {
      let camino = caminos.get(o);
      if (!camino) caminos.set(o, (camino = tiradas(cuadro, o.pts, MARGEN, fino)));
      return camino;
    },
    mide: (t, tam, bold, sub) => anchoDeTexto(plano.ctx, t, tam, bold, sub),
  };
  return cuadro;
}

export const estaLibre = (c: CuadroPlano, caja: Recuadro): boolean => !c.ocupado.some((otra) => solapa(caja, otra));
