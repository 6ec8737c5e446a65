/*
 * Declares the optics lab to the program: its names, icon, place in the menu and width, and the
 * tabs in their listed order, whose fields are defined in the modules under campos.
 */
import type { MetaLab } from '../../regions/lab/tipos';
import { banco } from './campos/banco';
import { dioptrio, espejo, lente } from './campos/formadores';
import { aberturas, difraccion, espectros } from './campos/luz';
import { lamina, refraccion } from './campos/medios';
import { planos, prisma } from './campos/prisma';

/**
 * Checked against MetaLab, yet the literal types are kept.
 */
export const meta = {
  id: 'optica',
  titulo: 'Óptica',
  desc: 'Espejos, lentes y superficies con sus rayos notables, refracción, prismas, bancos de varios elementos, difracción y espectros',
  icono: 'fa-solid fa-glasses',
  grupo: 'Física',
  orden: 21,
  w: 660,
  segunSitio: true,
  pestanas: [espejo, lente, dioptrio, refraccion, lamina, prisma, planos, banco, aberturas, difraccion, espectros],
} as const satisfies MetaLab;
