import { LabRegion } from '../../../regions/lab';

/** The colours of the drawing by what they stand for. To read in every calculation: they follow the theme. */
export const colores = () => {
  const { tok } = LabRegion;
  const [azul, cobre, verde] = [tok('--accent', '#1f4fb5'), tok('--copper', '#b4611d'), tok('--ok', '#1e7f5c')];
  const [rojo, tinta] = [tok('--bad', '#b8322a'), tok('--ink', '#16202b')];
  return {
    ...{ A: azul, B: cobre, C: verde, lado: azul, tinta, gris: tok('--ink-4', '#607185') },
    ...{ alt: rojo, med: verde, bis: cobre, mtz: tok('--ink-3', '#586a7f'), euler: tinta },
    ...{ ins: verde, cir: azul, nueve: cobre, warn: tok('--warn', '#b4611d') },
  };
};

export type Tinta = ReturnType<typeof colores>;
