import { resuelve } from './resuelve';
import { rotulo } from './titulo';

/** One box as a quotation; its text and its title come already as Markdown. */
export function markdown(c: unknown, cuerpo: string, titulo?: string, n = 0): string {
  const r = resuelve(c);
  const suyo = titulo ?? r.c.titulo.replace(/[\\`*_[\]<>#|]/g, '\\$&');
  const nombre = rotulo(r.c, n);
  const cabeza = nombre ? [`**${nombre}.**`, suyo].filter(Boolean).join(' ') : suyo && `**${suyo}**`;
  const partes = [cabeza, cuerpo.trim(), r.fin].filter(Boolean);
  return partes
    .join('\n\n')
    .split('\n')
    .map((linea) => (linea ? `> ${linea}` : '>'))
    .join('\n');
}
