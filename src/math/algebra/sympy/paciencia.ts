/** A press lets a search that came to no end take so many times longer, and look so many times closer. */
export const MAS_PACIENCIA = 4;

export const SIGUE_BUSCANDO = {
  icono: 'fa-magnifying-glass',
  texto: 'Seguir buscando',
  titulo: 'Buscar otra vez, con más tiempo y mirando más de cerca',
} as const;
