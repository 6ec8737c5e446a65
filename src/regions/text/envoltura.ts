import type { TextRegion } from './region';

/** The edges of something that lies over the text, in paper pixels from the body's corner. */
export interface Hueco {
  l: number;
  t: number;
  r: number;
  b: number;
}

/** Air round an obstacle. */
const AIRE = 10;
/** Less than this on the screen is a graze. */
const ROCE = 8;

/** Obstacles side by side become one: an outline that crosses itself would not be drawn. */
function juntaBandas(lista: readonly Hueco[]): Hueco[] {
  const bandas: Hueco[] = [];
  for (const h of lista.toSorted((a, b) => a.t - b.t)) {
    const ultima = bandas.at(-1);
    if (!ultima || h.t > ultima.b) bandas.push({ ...h });
    else {
      ultima.b = Math.max(ultima.b, h.b);
      ultima.l = Math.min(ultima.l, h.l);
      ultima.r = Math.max(ultima.r, h.r);
    }
  }
  return bandas;
}

const punto = (x: number, y: number): string => `${x.toFixed(1)}px ${y.toFixed(1)}px`;

/** The outline of the spacer on one side: it juts out only beside the obstacles. */
function poligono(bandas: readonly Hueco[], lado: 'i' | 'd', ancho: number, alto: number, W: number): string {
  const fuera = lado === 'i' ? 0 : ancho;
  const puntos = bandas.flatMap(({ l, t, r, b }) => {
    const [y0, y1] = [Math.max(0, t - AIRE / 2), Math.min(alto, b + AIRE / 2)];
    const dentro = lado === 'i' ? Math.min(ancho, r + AIRE) : Math.max(0, ancho - (W - l + AIRE));
    return [punto(fuera, y0), punto(dentro, y0), punto(dentro, y1), punto(fuera, y1)];
  });
  return `polygon(${[punto(fuera, 0), ...puntos, punto(fuera, alto)].join(', ')})`;
}

/** What lies over the body of a text. */
function huecosEncima({ el, cuerpo }: TextRegion): Hueco[] {
  const c = cuerpo.getBoundingClientRect();
  const escala = c.width / cuerpo.offsetWidth || 1;
  if (c.width <= 20 || c.height <= ROCE) return [];
  const otras = Array.from(el?.parentElement?.children ?? []).filter((n) => n !== el && n.matches('.torv-region'));
  return otras.flatMap((otra) => {
    const o = otra.getBoundingClientRect();
    const [l, t] = [Math.max(o.left, c.left), Math.max(o.top, c.top)];
    const [r, b] = [Math.min(o.right, c.right), Math.min(o.bottom, c.bottom)];
    if (r - l < ROCE || b - t < ROCE) return [];
    return [{ l: (l - c.left) / escala, t: (t - c.top) / escala, r: (r - c.left) / escala, b: (b - c.top) / escala }];
  });
}

/** How far the obstacles of a side reach into the text. */
const anchoDe = (huecos: readonly Hueco[], lado: 'i' | 'd', W: number): number =>
  Math.min(W, Math.max(1, ...huecos.map(({ l, r }) => (lado === 'i' ? r : W - l) + AIRE)));

/**
 * Each obstacle on the side that leaves the words more room. Two spacers wider than the text would not stand side by
 * side: then the wider obstacles take their lines whole, on the side of the others.
 */
export function reparte(huecos: readonly Hueco[], W: number): Record<'i' | 'd', Hueco[]> {
  const i = huecos.filter(({ l, r }) => (l + r) / 2 < W / 2);
  const d = huecos.filter((h) => !i.includes(h));
  const [wi, wd] = [anchoDe(i, 'i', W), anchoDe(d, 'd', W)];
  if (i.length === 0 || d.length === 0 || wi + wd <= W) return { i, d };
  const enteros = (lista: Hueco[]): Hueco[] => lista.map((h) => ({ ...h, l: 0, r: W }));
  return wi < wd ? { i: [...i, ...enteros(d)], d: [] } : { i: [], d: [...d, ...enteros(i)] };
}

/** Tells the style sheet where the text has to give way. */
export function publicaHuecos(region: TextRegion): void {
  const { el, cuerpo, data } = region;
  if (!el) return;
  el.classList.toggle('is-envuelto', data.envolver);
  const huecos = data.envolver ? huecosEncima(region) : [];
  const W = cuerpo.offsetWidth;
  const porLado = reparte(huecos, W);
  for (const lado of ['i', 'd'] as const) {
    const bandas = juntaBandas(porLado[lado]);
    const ancho = anchoDe(bandas, lado, W);
    const alto = Math.max(1, ...bandas.map((h) => h.b));
    const valores = bandas.length > 0 && {
      w: `${ancho.toFixed(1)}px`,
      h: `${alto.toFixed(1)}px`,
      f: poligono(bandas, lado, ancho, alto, W),
    };
    for (const parte of ['w', 'h', 'f'] as const) {
      el.style.setProperty(`--hueco-${lado}-${parte}`, valores ? valores[parte] : null);
    }
  }
}
