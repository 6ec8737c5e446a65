import { redondoDesde } from '../../../kits/proyeccion3d/marcas';
import { largo } from '../base/cuentas';
import type { Vector, Vista } from '../base/modelo';
import type { PrimitivaOperacion } from '../resultados/tipos';
import { rumboDe } from '../tarjeta/forma';
import type { Colores } from './colores';
import { anclaHacia, type Dibujado, dibujados, escribePunto, type Punto, potencia, puntosDe } from './hoja';
import {
  cifra,
  comentario,
  componenteTex,
  enPalabras,
  gradosEscritos,
  gradosVistos,
  nombreTex,
  num,
  rotuloTex,
  unidadTex,
  valorTex,
} from './texto';
import type { Figura, OpcionesTikz } from './tipos';

/** Centimetres that the frame may take. */
const LADO = 9;

type De<T extends PrimitivaOperacion['t']> = Extract<PrimitivaOperacion, { t: T }>;
type Marco = [x0: number, y0: number, x1: number, y1: number];

/** The view, and all that is drawn, with the origin. */
function marcoDe(vista: Vista, puntos: readonly Punto[]): Marco {
  const lado = (i: 0 | 1, min: number, max: number): [number, number] => {
    const suyos = puntos.map((p) => p[i]!);
    const [a, b] = [Math.min(min, 0, ...suyos), Math.max(max, 0, ...suyos)];
    return a === b ? [a - 1, b + 1] : [a, b];
  };
  const [x0, x1] = lado(0, vista.xmin, vista.xmax);
  const [y0, y1] = lado(1, vista.ymin, vista.ymax);
  const aire = 0.06 * Math.max(x1 - x0, y1 - y0);
  const toca = (i: 0 | 1, borde: number): number => (puntos.some((p) => p[i] === borde) ? aire : 0);
  return [x0 - toca(0, x0), y0 - toca(1, y0), x1 + toca(0, x1), y1 + toca(1, y1)];
}

/** The piece of an endless line inside the frame. */
function recorta([x0, y0, x1, y1]: Marco, [px = 0, py = 0]: Punto, [dx = 0, dy = 0]: Punto): [Punto, Punto] | null {
  let [a, b] = [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY];
  for (const [p, d, min, max] of [
    [px, dx, x0, x1],
    [py, dy, y0, y1],
  ] as const) {
    if (d === 0) {
      if (p < min || p > max) return null;
      continue;
    }
    const [s, t] = [(min - p) / d, (max - p) / d].toSorted((u, v) => u - v) as [number, number];
    [a, b] = [Math.max(a, s), Math.min(b, t)];
  }
  const en = (t: number): Punto => [px + t * dx, py + t * dy];
  return a < b && Number.isFinite(a) && Number.isFinite(b) ? [en(a), en(b)] : null;
}

class Plano {
  readonly lineas: string[] = [];
  private readonly arcos = new Map<string, number>();
  private cuenta = 0;
  /** Units for each centimetre of paper. */
  readonly cm: number;
  readonly entre: number;
  readonly s: number;

  constructor(
    readonly marco: Marco,
    private readonly conEjes: boolean,
    private readonly colores: Colores,
  ) {
    const [x0, y0, x1, y1] = marco;
    const talla = Math.max(...marco.map(Math.abs));
    this.entre = potencia(talla);
    this.s = Number(Math.min((LADO * this.entre) / (x1 - x0), (LADO * this.entre) / (y1 - y0)).toPrecision(4));
    this.cm = this.entre / this.s;
  }

  p(p: Punto): string {
    return escribePunto(p.slice(0, 2), this.entre);
  }

  pon(linea: string): void {
    this.lineas.push(`  ${linea}`);
  }

  arco(c: Punto, desde: number, hasta: number, rotulo: string): void {
    if (Math.abs(hasta - desde) < 1e-6) return;
    const [a, b] = [Math.min(desde, hasta), Math.max(desde, hasta)];
    const vertice = this.p(c);
    const otros = this.arcos.get(vertice) ?? 0;
    this.arcos.set(vertice, otros + 1);
    this.cuenta++;
    const k = `ve${this.cuenta}`;
    const en = (g: number): string => {
      const t = (g * Math.PI) / 180;
      return this.p([c[0]! + this.cm * Math.cos(t), c[1]! + this.cm * Math.sin(t)]);
    };
    const radio = otros ? `, angle radius=${7 + 4 * otros}mm` : '';
    this.pon(
      `\\coordinate (${k}O) at ${vertice};  \\coordinate (${k}A) at ${en(a)};  \\coordinate (${k}B) at ${en(b)};`,
    );
    this.pon(`\\pic[arcoang${radio}, "$${rotulo}$"] {angle=${k}A--${k}O--${k}B};`);
  }

  flecha(estilo: string, de: Punto, a: Punto, rotulo: string, derecha = false): void {
    const [dx, dy] = [a[0]! - de[0]!, a[1]! - de[1]!];
    const lado = derecha ? anclaHacia(dy, -dx) : anclaHacia(-dy, dx);
    const nodo = rotulo && ` node[rot, pos=0.75, anchor=${lado}] {$${rotulo}$}`;
    this.pon(`\\draw[${estilo}] ${this.p(de)} -- ${this.p(a)}${nodo};`);
  }

  /** A short horizontal line from which an angle is measured; on a drawn axis there is one. */
  referencia(c: Punto, largoCm: number): void {
    if (!this.conEjes || Math.abs(c[1]!) > 1e-9 * this.cm)
      this.pon(`\\draw[ref] ${this.p(c)} -- ++(${num(largoCm / this.s)},0);`);
  }

  ejes({ rejilla, ejes, unidadEje }: Vista): void {
    const [x0, y0, x1, y1] = this.marco;
    const paso = redondoDesde(1.1 * this.cm);
    const esquinas = `${this.p([x0, y0])} grid ${this.p([x1, y1])}`;
    if (rejilla) {
      this.pon('% rejilla (papel milimetrado)');
      this.pon(`\\draw[step=${num(paso / 5 / this.entre)}, gray!12, very thin] ${esquinas};`);
      this.pon(`\\draw[step=${num(paso / this.entre)}, gray!35, thin] ${esquinas};`);
    }
    if (!ejes) return;
    const u = unidadTex(unidadEje) && `\\ (${unidadTex(unidadEje)})`;
    this.pon('% ejes');
    this.pon(`\\draw[eje] ${this.p([x0, 0])} -- ${this.p([x1 + 0.3 * this.cm, 0])} node[right] {$x${u}$};`);
    this.pon(`\\draw[eje] ${this.p([0, y0])} -- ${this.p([0, y1 + 0.3 * this.cm])} node[above] {$y${u}$};`);
    const decimales = Math.max(0, -Math.floor(Math.log10(paso) + 1e-9));
    const raya = num(-0.08 / this.s);
    const nodo = (lado: string, valor: number): string =>
      `node[${lado}, font=\\scriptsize, fill=white, inner sep=1pt] {$${cifra(valor, decimales)}$}`;
    const marcas = (min: number, max: number, marca: (v: number) => string): void => {
      const todas: string[] = [];
      for (let k = Math.ceil(min / paso - 1e-9); k * paso <= max + 1e-9 * paso; k++) if (k) todas.push(marca(k * paso));
      if (todas.length) this.pon(`\\draw[line width=0.5pt] ${todas.join(' ')};`);
    };
    marcas(x0, x1, (v) => `${this.p([v, 0])} -- ++(0,${raya}) ${nodo('below', v)}`);
    marcas(y0, y1, (v) => `${this.p([0, v])} -- ++(${raya},0) ${nodo('left', v)}`);
    this.pon('\\node[below left, font=\\scriptsize, inner sep=1.5pt] at (0,0) {$O$};');
  }

  vector({ v, r, cola, punta, d }: Dibujado): void {
    const color = this.colores.de(v.color, 'indigo');
    this.pon(`% ${comentario(`${v.nombre} = ${v.valor}`)}`);
    const { rotulo, valor, componentes, angulo } = v.ver;
    if (!(largo(d) > 0)) {
      this.pon(`\\fill[${color}] ${this.p(cola)} circle[radius=1.6pt];`);
      if (rotulo) this.pon(`\\node[above right, ${color}] at ${this.p(cola)} {$${nombreTex(v.nombre)} = \\vec{0}$};`);
      return;
    }
    const [dx, dy] = d as [number, number];
    if (componentes) this.componentes(v.nombre, cola, punta);
    if (r.angulo !== null && (angulo ?? ['polar', 'rumbo', 'azimut'].includes(r.forma))) {
      this.angulo(v, r.forma === 'rumbo', r.angulo, cola);
    }
    const partes = [rotulo && nombreTex(v.nombre), valor && valorTex(v.valor, r)].filter(Boolean);
    this.flecha(`vec, ${color}`, cola, punta, partes.join(' = '), componentes && dx * dy < 0);
  }

  /** From +x; a bearing from the north or the south. */
  private angulo({ valor }: Vector, esRumbo: boolean, grados: number, cola: Punto): void {
    const rumbo = esRumbo ? rumboDe(grados) : null;
    if (!rumbo) {
      const visto = gradosVistos(valor, grados);
      this.referencia(cola, 1.15);
      this.arco(cola, 0, visto, gradosEscritos(valor, visto));
      return;
    }
    const [x = 0, y = 0] = cola;
    this.pon(`\\draw[ref] ${this.p([x, y - 0.9 * this.cm])} -- ${this.p([x, y + 1.4 * this.cm])};`);
    const desde = rumbo.a === 'N' ? 90 : 270;
    this.arco(
      cola,
      desde,
      desde + (rumbo.a === 'N' ? -1 : 1) * (rumbo.b === 'E' ? 1 : -1) * rumbo.grados,
      gradosEscritos(valor, rumbo.grados),
    );
  }

  /** Bearings are measured from N or S towards E or O. */
  rosa(): void {
    const [, , x1, y1] = this.marco;
    const [cx, cy, r] = [x1 + 1.1 * this.cm, y1 - 0.7 * this.cm, 0.45 * this.cm];
    this.pon('% rosa de los vientos');
    this.pon(
      `\\draw[gray!80, line width=0.5pt] ${this.p([cx - r, cy])} -- ${this.p([cx + r, cy])} ${this.p([cx, cy - r])} -- ${this.p([cx, cy + r])};`,
    );
    for (const [letra, lado, dx, dy] of [
      ['N', 'above', 0, r],
      ['S', 'below', 0, -r],
      ['E', 'right', r, 0],
      ['O', 'left', -r, 0],
    ] as const) {
      this.pon(`\\node[font=\\scriptsize, ${lado}, inner sep=1pt] at ${this.p([cx + dx, cy + dy])} {${letra}};`);
    }
  }

  private componentes(nombre: string, cola: Punto, punta: Punto): void {
    const codo = [punta[0]!, cola[1]!];
    const [dx, dy] = [punta[0]! - cola[0]!, punta[1]! - cola[1]!];
    const [ex, ey] = [componenteTex(nombre, 'x'), componenteTex(nombre, 'y')];
    const nodo = (lado: string, t: string): string => `node[midway, ${lado}] {$${t}$}`;
    if (dx) {
      this.pon(`\\draw[comp, compx] ${this.p(cola)} -- ${this.p(codo)} ${nodo(dy >= 0 ? 'below' : 'above', ex)};`);
    }
    if (dy) {
      this.pon(`\\draw[comp, compy] ${this.p(codo)} -- ${this.p(punta)} ${nodo(dx >= 0 ? 'right' : 'left', ey)};`);
    }
    if (dx && dy) this.recto(codo, [-dx, 0], [0, dy]);
  }

  private recto(c: Punto, u: Punto, w: Punto): void {
    const lado = (d: Punto): [number, number] => {
      const k = (0.22 * this.cm) / (largo(d) || 1);
      return [k * d[0]!, k * d[1]!];
    };
    const [[ux, uy], [wx, wy]] = [lado(u), lado(w)];
    const [x = 0, y = 0] = c;
    const pts = [
      [x + ux, y + uy],
      [x + ux + wx, y + uy + wy],
      [x + wx, y + wy],
    ];
    this.pon(`\\draw[gray!70, line width=0.5pt] ${pts.map((p) => this.p(p)).join(' -- ')};`);
  }

  // --- what operations draw ----------------------------------------------------------------------------------------

  private estilo({ trazo, papel, alfa, color }: PrimitivaOperacion, def: string): string {
    const suyo = trazo ? 'aux' : papel === 'resultante' ? 'res' : papel === 'componente' ? 'comp' : def;
    return `${suyo}, ${this.colores.de(color)}${alfa === undefined ? '' : `, opacity=${num(Math.max(alfa, 0.4))}`}`;
  }

  private readonly piezas: { readonly [T in PrimitivaOperacion['t']]: (g: De<T>) => void } = {
    flecha: (g) => {
      let [de, a]: Punto[] = [g.de, g.a] as [Punto, Punto];
      const d = [a![0]! - de![0]!, a![1]! - de![1]!];
      const m = largo(d);
      if (!(m > 0)) return;
      if (g.desplazaPx) {
        const k = (0.18 * this.cm) / m;
        [de, a] = [de, a].map((p) => [p![0]! + k * d[1]!, p![1]! - k * d[0]!]);
      }
      this.flecha(this.estilo(g, 'vec'), de!, a!, rotuloTex(g.rotulo));
    },
    segmento: (g) => {
      if (g.de.some((x, i) => x !== g.a[i])) {
        this.pon(`\\draw[guia, ${this.colores.de(g.color)}] ${this.p(g.de)} -- ${this.p(g.a)};`);
      }
    },
    recta: (g) => {
      const trozo = recorta(this.marco, g.p, g.d);
      const fina = g.papel === 'rejilla' ? ', opacity=0.35' : ', solid';
      if (trozo)
        this.pon(`\\draw[guia, ${this.colores.de(g.color)}${fina}] ${trozo.map((p) => this.p(p)).join(' -- ')};`);
    },
    arco: (g) => this.arco(g.centro, g.desde, g.hasta, rotuloTex(g.rotulo)),
    referencia: (g) => this.referencia(g.p, 1.15),
    angRecto: (g) => this.recto(g.vertice, g.u, g.w),
    poligono: (g) => {
      const c = this.colores.de(g.color, 'indigo');
      const fondo = g.relleno ? `fill=${c}!12, ` : '';
      const orden = g.relleno ? 'filldraw' : 'draw';
      this.pon(
        `\\${orden}[${fondo}draw=${c}!45, line width=0.4pt] ${g.pts.map((p) => this.p(p)).join(' -- ')} -- cycle;`,
      );
    },
    punto: (g) => {
      const c = this.colores.de(g.color);
      const rotulo = rotuloTex(g.rotulo);
      this.pon(`\\fill[${c}] ${this.p(g.p)} circle[radius=1.8pt]${rotulo && ` node[rot, above right] {$${rotulo}$}`};`);
    },
    simbolo: (g) => {
      const signo = g.cual === 'sale' ? '\\odot' : '\\otimes';
      this.pon(`\\node[${this.colores.de(g.color)}] at ${this.p(g.p)} {$${signo}$};`);
    },
    texto: (g) => this.pon(`\\node[rot] at ${this.p(g.p)} {$${rotuloTex({ texto: g.texto })}$};`),
  };

  operacion(titulo: string, nombre: string, geometria: readonly PrimitivaOperacion[]): void {
    this.pon(`% ${comentario(`${titulo} ${nombre}`)}`);
    for (const g of geometria) this.piezas[g.t](g as never);
  }
}

/** Whether a vector is told by the points of the compass; «abajo» and «a la derecha» need none. */
function conBrujula({ v, r }: Dibujado): boolean {
  const dicha = enPalabras(v.valor, r);
  return r.forma === 'rumbo' || (dicha !== '' && !/(?:arriba|abajo|derecha|izquierda)$/i.test(dicha));
}

/** The figure of a region in the plane: both axes have one scale. */
export function figura2d(vista: Vista, op: OpcionesTikz, colores: Colores): Figura {
  const vectores = dibujados(op, 2);
  const plano = new Plano(marcoDe(vista, puntosDe(vectores, op)), vista.ejes, colores);
  plano.ejes(vista);
  for (const r of op.resultados) if (r.ok) plano.operacion(r.titulo, r.nombre, r.geometria);
  for (const v of vectores) plano.vector(v);
  if (vectores.some(conBrujula)) plano.rosa();
  const s = num(plano.s);
  return { antes: [], abre: `\\begin{tikzpicture}[x=${s}cm, y=${s}cm]`, lineas: plano.lineas };
}
