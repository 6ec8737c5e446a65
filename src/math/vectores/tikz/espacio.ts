import { largo } from '../base/cuentas';
import { DE_ANGULO } from '../base/modelo';
import type { PrimitivaOperacion, ResultadoBueno } from '../resultados/tipos';
import type { Colores } from './colores';
import { marcoArco } from './giro';
import { anclaHacia, type Dibujado, dibujados, escribePunto, type Punto, potencia, puntosDe } from './hoja';
import { comentario, gradosTex, nombreTex, num, rotuloTex, valorTex } from './texto';
import type { Figura, OpcionesTikz } from './tipos';

const RAD = Math.PI / 180;

/** From where the figure is seen, as tikz-3dplot counts: from +z down, and around from the right of the page. */
interface Vista {
  theta: number;
  phi: number;
}

const vistaDe = ({ azimut = 20, elevacion = 20 }: NonNullable<OpcionesTikz['camara']> = {}): Vista => ({
  theta: 90 - elevacion,
  phi: azimut + 90,
});

/** Where directions of space point on the page. */
function proyector({ theta, phi }: Vista): (p: Punto) => [number, number] {
  const [ct, st] = [Math.cos(theta * RAD), Math.sin(theta * RAD)];
  const [cp, sp] = [Math.cos(phi * RAD), Math.sin(phi * RAD)];
  return ([x = 0, y = 0, z = 0]) => [cp * x + sp * y, -ct * sp * x + ct * cp * y + st * z];
}

const menos = (a: Punto, b: Punto): number[] => a.map((x, i) => x - b[i]!);

class Espacio {
  readonly lineas: string[] = [];
  readonly entre: number;
  readonly s: number;
  private readonly cm: number;
  private readonly arcos = new Map<string, number>();

  constructor(
    private readonly puntos: readonly Punto[],
    private readonly colores: Colores,
    private readonly proyecta: (p: Punto) => [number, number],
  ) {
    const talla = Math.max(0, ...puntos.flat().map(Math.abs)) || 1;
    this.entre = potencia(talla);
    this.s = Number(((4 * this.entre) / talla).toPrecision(4));
    this.cm = this.entre / this.s;
  }

  private p(p: Punto): string {
    return escribePunto([p[0] ?? 0, p[1] ?? 0, p[2] ?? 0], this.entre);
  }

  private pon(linea: string): void {
    this.lineas.push(`  ${linea}`);
  }

  ejes(): void {
    this.pon('% ejes');
    for (const [i, eje] of ['x', 'y', 'z'].entries()) {
      const suyos = this.puntos.map((p) => p[i] ?? 0);
      const en = (x: number): number[] => [0, 0, 0].with(i, x);
      const [a, b] = [Math.min(0, ...suyos) - 0.25 * this.cm, Math.max(0, ...suyos) + 0.6 * this.cm];
      const ancla = anclaHacia(...this.proyecta(en(1)));
      this.pon(`\\draw[eje] ${this.p(en(a))} -- ${this.p(en(b))} node[anchor=${ancla}] {$${eje}$};`);
    }
  }

  private flecha(estilo: string, de: Punto, a: Punto, rotulo: string): void {
    const nodo = rotulo && ` node[rot, anchor=${anclaHacia(...this.proyecta(menos(a, de)))}] {$${rotulo}$}`;
    this.pon(`\\draw[${estilo}] ${this.p(de)} -- ${this.p(a)}${nodo};`);
  }

  /** The angle between two directions, drawn in their own plane. */
  arco(c: Punto, u: Punto, v: Punto, rotulo?: string): void {
    const { R, euler, angulo } = marcoArco(u, v);
    if (!(angulo > 1e-9)) return;
    const vertice = this.p(c);
    const otros = this.arcos.get(vertice) ?? 0;
    this.arcos.set(vertice, otros + 1);
    const radio = num((0.75 * (1 + 0.38 * otros)) / this.s);
    const centro = [0, 1, 2].map((j) => c.reduce((s, x, i) => s + R[i]![j]! * x, 0));
    const [m, n] = [Math.cos((angulo * RAD) / 2), Math.sin((angulo * RAD) / 2)];
    const medio = R.map((f) => f[0]! * m + f[1]! * n);
    const ancla = anclaHacia(...this.proyecta(medio));
    this.pon(`\\tdplotsetrotatedcoords${euler.map((e) => `{${num(e)}}`).join('')}`);
    this.pon(
      `\\tdplotdrawarc[tdplot_rotated_coords, draw=arco, line width=0.9pt]{${this.p(centro)}}{${radio}}{0}{${num(angulo)}}{rot, anchor=${ancla}, text=black, font=\\small}{$${rotulo ?? gradosTex(angulo)}$}`,
    );
  }

  /** The edges of the box between tail and tip that are no piece of an axis. */
  private caja(a: Punto, b: Punto): void {
    const en = (i: number, j: number, k: number): number[] => [i ? b[0]! : a[0]!, j ? b[1]! : a[1]!, k ? b[2]! : a[2]!];
    const lados: [number[], number[]][] = [];
    for (const j of [0, 1]) {
      for (const k of [0, 1]) {
        lados.push([en(0, j, k), en(1, j, k)], [en(j, 0, k), en(j, 1, k)], [en(j, k, 0), en(j, k, 1)]);
      }
    }
    const vistos = lados.filter(([p, q]) => {
      const eje = p.findIndex((x, i) => x !== q[i]);
      return eje >= 0 && p.some((x, i) => i !== eje && x !== 0);
    });
    if (!vistos.length) return;
    this.pon(`\\draw[guia, gray] ${vistos.map((l) => l.map((p) => this.p(p)).join(' -- ')).join(' ')};`);
  }

  vector({ v, r, cola, punta, d }: Dibujado): void {
    const color = this.colores.de(v.color, 'indigo');
    this.pon(`% ${comentario(`${v.nombre} = ${v.valor}`)}`);
    const { rotulo, valor, componentes, angulo } = v.ver;
    const m = largo(d);
    if (!(m > 0)) {
      this.pon(`\\fill[${color}] ${this.p(cola)} circle[radius=1.6pt];`);
      if (rotulo) this.pon(`\\node[above right, ${color}] at ${this.p(cola)} {$${nombreTex(v.nombre)} = \\vec{0}$};`);
      return;
    }
    if (componentes) this.caja(cola, punta);
    if (angulo) {
      for (const [i, letra] of ['alpha', 'beta', 'gamma'].entries()) {
        const grados = Math.acos(d[i]! / m) / RAD;
        this.arco(cola, [0, 0, 0].with(i, 1), d, `\\${letra}=${gradosTex(grados)}`);
      }
    }
    const partes = [rotulo && nombreTex(v.nombre), valor && valorTex(v.valor, r)].filter(Boolean);
    this.flecha(`vec, ${color}`, cola, punta, partes.join(' = '));
  }

  private pieza(g: PrimitivaOperacion): void {
    const color = this.colores.de(g.color);
    if (g.t === 'flecha') {
      const estilo = g.trazo ? 'aux' : g.papel === 'resultante' ? 'res' : 'vec';
      if (largo(menos(g.a, g.de)) > 0) this.flecha(`${estilo}, ${color}`, g.de, g.a, rotuloTex(g.rotulo));
    } else if (g.t === 'segmento') this.pon(`\\draw[guia, ${color}] ${this.p(g.de)} -- ${this.p(g.a)};`);
    else if (g.t === 'recta') {
      const k = (4 * this.cm) / (largo(g.d) || 1);
      const [a, b] = [-k, k].map((t) => this.p(g.p.map((x, i) => x + t * (g.d[i] ?? 0))));
      this.pon(`\\draw[guia, solid, ${color}] ${a} -- ${b};`);
    } else if (g.t === 'punto') {
      const rotulo = rotuloTex(g.rotulo);
      this.pon(
        `\\fill[${color}] ${this.p(g.p)} circle[radius=1.8pt]${rotulo && ` node[rot, above right] {$${rotulo}$}`};`,
      );
    } else if (g.t === 'poligono') {
      const pts = g.pts.map((p) => this.p(p)).join(' -- ');
      this.pon(`\\filldraw[fill=${color}!12, draw=${color}!45, line width=0.4pt, fill opacity=0.7] ${pts} -- cycle;`);
    }
  }

  operacion(res: ResultadoBueno): void {
    this.pon(`% ${comentario(`${res.titulo} ${res.nombre}`)}`);
    // Areas first: arrows lie over them.
    const [areas, otras] = [true, false].map((si) => res.geometria.filter((g) => (g.t === 'poligono') === si));
    for (const g of [...areas!, ...otras!]) this.pieza(g);
    const [a, b] = res.vectores;
    if (DE_ANGULO.has(res.tipo) && a && b && largo(a.comps) > 0 && largo(b.comps) > 0) {
      this.arco(
        [0, 1, 2].map((i) => a.cola[i] ?? 0),
        a.comps,
        b.comps,
      );
    }
  }
}

const deLaVista = (c: OpcionesTikz['camara']): string[] =>
  c?.azimut === undefined || c.elevacion === undefined
    ? []
    : [`% la vista de la región: azimut ${Math.round(c.azimut)}°, elevación ${Math.round(c.elevacion)}°`];

/** The figure of a region in space. */
export function figura3d(op: OpcionesTikz, colores: Colores): Figura {
  const vectores = dibujados(op, 3);
  const vista = vistaDe(op.camara);
  const espacio = new Espacio(puntosDe(vectores, op), colores, proyector(vista));
  espacio.ejes();
  for (const r of op.resultados) if (r.ok) espacio.operacion(r);
  for (const v of vectores) espacio.vector(v);
  return {
    antes: [...deLaVista(op.camara), `\\tdplotsetmaincoords{${num(vista.theta)}}{${num(vista.phi)}}`],
    abre: `\\begin{tikzpicture}[tdplot_main_coords, scale=${num(espacio.s)}]`,
    lineas: espacio.lineas,
  };
}
