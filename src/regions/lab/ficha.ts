import type { FichaLab, Tarjeta } from '../../core/documento/tarjeta';
import type { MetaLab, PestanaLab } from './tipos';

const palabras = ({ nombre, busca, campos }: PestanaLab): string[] => [
  nombre,
  ...(busca ? [busca] : []),
  ...campos.map((c) => c.rot ?? ''),
];

/** What the ribbon and the search know of a laboratory. */
const fichaDeLab = (m: MetaLab): FichaLab => ({
  titulo: m.corto ?? m.titulo,
  largo: m.titulo,
  icono: m.icono,
  ...(m.svg && { dibujo: m.svg }),
  grupo: m.grupo ?? 'Laboratorios',
  desc: m.desc,
  pestanas: m.pestanas.map(({ id, nombre, busca = '' }) => ({ id, nombre, busca })),
  busca: [m.titulo, m.corto ?? '', m.desc, ...m.pestanas.flatMap(palabras)].join(' · '),
});

/** The card of a laboratory's region type. It needs nothing of the page: the build writes the cards of all of them. */
export const tarjetaDeLab = (m: MetaLab): Tarjeta => ({
  nombre: m.titulo,
  icono: m.icono,
  laboratorio: fichaDeLab(m),
});
