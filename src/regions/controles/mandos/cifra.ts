import { acota } from '../../../kits/comun';
import { el, tecladoDeCifras } from '../../../kits/dom';
import { limpia, num, redondea } from '../../../math/controles/numeros';
import { numeroTecleado } from '../../../math/controles/tecleado';
import { avisoDeMiles, botonDeMiles, sinSignoDeMiles } from '../../../math/formulas/lectura-llana';
import type { ContextoMandos } from './tipos';

export interface OpcionesCifra {
  aria: string;
  clase?: string;
  /** The control's name as notices write it. */
  nombre: string;
  etiqueta: string;
  /** In what the control counts. */
  unidad?: string;
  lee(): number;
  /** Writes a value and shows it in the control. */
  pon(v: number): void;
  /** What may be typed now. */
  topes(): [min: number, max: number];
  paso?(): number;
  texto?(): string;
  dentro?(v: number): boolean;
  ajusta?(v: number): { v: number; aviso?: string };
  /** Moves the ends so that a value beyond them has its place. */
  hazSitio?(v: number): void;
}

export interface Cifra {
  el: HTMLInputElement;
  muestra(forzar?: boolean): void;
}

/** The number beside a control, which can be typed. What somebody is typing is never written over. */
export function cifra(ctx: ContextoMandos, o: OpcionesCifra): Cifra {
  let escribiendo = false;
  /** What a text that is no number leaves. */
  let antes = o.lee();
  const campo = el('input', {
    type: 'text',
    class: ['torv-ct-cifra', o.clase],
    'aria-label': o.aria,
    spellcheck: 'false',
    autocomplete: 'off',
  });
  const rango = (): string => o.topes().map(limpia).join(' – ');
  const dentro =
    o.dentro ??
    ((v: number): boolean => {
      const [min, max] = o.topes();
      return v >= min && v <= max;
    });
  const ajusta =
    o.ajusta ??
    ((v: number): { v: number; aviso?: string } => {
      const queda = acota(v, ...o.topes());
      if (queda === v) return { v };
      const fuera = `«${limpia(v)}» está fuera del rango de «${o.nombre}» (${rango()})`;
      return { v: queda, aviso: `${fuera}: se dejó en ${limpia(queda)}.` };
    });
  const marca = (fuera: boolean): void => {
    campo.classList.toggle('is-fuera', fuera);
    campo.title = fuera ? `Fuera del rango ${rango()}` : '';
  };
  const muestra = (forzar = false): void => {
    if (!forzar && (escribiendo || document.activeElement === campo)) return;
    campo.inputMode = tecladoDeCifras(o.topes()[0]);
    const texto = o.texto?.() ?? limpia(o.lee());
    if (campo.value !== texto) campo.value = texto;
    if (campo.title) marca(false);
  };
  const termina = (): void => {
    escribiendo = false;
    antes = o.lee();
    muestra(true);
  };

  campo.addEventListener('focus', () => {
    antes = o.lee();
  });
  campo.addEventListener('input', () => {
    escribiendo = true;
    const v = num(campo.value, Number.NaN);
    if (Number.isNaN(v)) return;
    const vale = dentro(v);
    marca(!vale);
    if (!vale) return;
    o.pon(ajusta(v).v);
    ctx.vivo();
  });
  const toma = (texto: string): void => {
    const v = numeroTecleado(texto, o.unidad, ctx.ambito());
    if (Number.isNaN(v)) {
      // of «2x» the 2 was taken in already
      if (texto) {
        o.pon(antes);
        ctx.vivo();
      }
      termina();
      if (texto) ctx.avisa(`«${texto}» no es un número: escribe, por ejemplo, 2,5 (con coma o con punto).`);
      return;
    }
    const { v: queda, aviso } = ajusta(v);
    o.pon(queda);
    termina();
    const sinPunto = sinSignoDeMiles(texto);
    if (sinPunto !== texto) {
      ctx.avisa(avisoDeMiles(texto)!, 'warn', { rotulo: botonDeMiles(texto), run: () => toma(sinPunto) });
    } else if (aviso) {
      const amplia = (): void => {
        o.hazSitio!(v);
        o.pon(v);
        termina();
        ctx.confirmar(o.etiqueta);
      };
      ctx.avisa(aviso, 'warn', o.hazSitio && { rotulo: `Poner ${limpia(v)}`, run: amplia });
    }
    ctx.confirmar(o.etiqueta);
  };
  campo.addEventListener('change', () => toma(campo.value.trim()));
  campo.addEventListener('keydown', (ev) => {
    ev.stopPropagation();
    if (ev.isComposing) return;
    if (ev.key === 'Escape') termina();
    if (ev.key === 'Enter' || ev.key === 'Escape') campo.blur();
    const n = { ArrowUp: 1, ArrowDown: -1 }[ev.key];
    if (!n || !o.paso) return;
    ev.preventDefault();
    o.pon(ajusta(redondea(o.lee() + n * (ev.shiftKey ? 10 : 1) * o.paso())).v);
    termina();
    ctx.confirmaLuego(o.etiqueta);
  });
  muestra(true);
  return { el: campo, muestra };
}
