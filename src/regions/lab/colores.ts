import { hexDe, rgbaDe, tokenDe } from '../../kits/color';

/** Reads tokens on an element, and remembers them until the look changes. */
export class Colores {
  private readonly vistos = new Map<string, string>();

  constructor(private readonly donde: () => Element | null) {}

  olvida(): void {
    this.vistos.clear();
  }

  de(token: string): string {
    const elemento = this.donde();
    // off the page it has no colours yet
    if (!elemento?.isConnected) return tokenDe(document.documentElement, token);
    const visto = this.vistos.get(token) ?? tokenDe(elemento, token);
    this.vistos.set(token, visto);
    return visto;
  }

  /** What the colours read here are at another place, which may have another theme. */
  en(lugar: Element): (color: string) => string {
    const alli = new Map([...this.vistos].map(([token, hex]) => [hex, tokenDe(lugar, token)]));
    return (color) => {
      const leido = rgbaDe(color);
      const otro = leido && alli.get(hexDe(leido.slice(0, 3)));
      // what lets something through there does so here
      return otro ? hexDe([...rgbaDe(otro)!.slice(0, 3), leido[3]]) : color;
    };
  }
}

let enCurso: Colores | null = null;

/** Runs a calculation whose colours are those of its own card, which may be dark on a light page. */
export function conColores<T>(colores: Colores, fn: () => T): T {
  const antes = enCurso;
  enCurso = colores;
  try {
    return fn();
  } finally {
    enCurso = antes;
  }
}

/** A token of the theme such as "--accent", as "#rrggbb"; the second colour where there is none. */
export function tok(nombre: string, defecto = ''): string {
  if (typeof document === 'undefined') return defecto;
  return (enCurso ? enCurso.de(nombre) : tokenDe(document.documentElement, nombre)) || defecto;
}

/** The colours offered to a vector, by token and name. */
export const COLORES_VEC: readonly (readonly [token: string, nombre: string])[] = [
  ['accent', 'azul'],
  ['copper', 'cobre'],
  ['ok', 'verde'],
  ['bad', 'rojo'],
  ['torv-serie-5', 'violeta'],
  ['torv-serie-6', 'ocre'],
  ['torv-serie-7', 'celeste'],
  ['torv-serie-8', 'rosa'],
];
