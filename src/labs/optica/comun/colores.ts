import { LabRegion } from '../../../regions/lab';
import { colores } from '../../comun';

/** The colours of optical drawings by what they show. To read in every calculation: they follow the theme. */
export const coloresOptica = () => {
  const { tok } = LabRegion;
  return {
    ...colores(),
    obj: tok('--opt-objeto', '#7A4A12'),
    img: tok('--opt-imagen', '#334155'),
    sup: tok('--opt-superficie', '#0284C7'),
    /** The notable rays: parallel to the axis, through the focus, through the centre of curvature, to the vertex. */
    r1: tok('--opt-rayo-1', '#E8500A'),
    r2: tok('--opt-rayo-2', '#C2185B'),
    r3: tok('--opt-rayo-3', '#5B2FC9'),
    r4: tok('--opt-rayo-4', '#0F9080'),
    eje: tok('--opt-eje', '#475569'),
    ejeTenue: tok('--opt-eje-tenue', 'rgba(71, 85, 105, 0.62)'),
    num: tok('--opt-numero', '#3F4E5F'),
    menor: tok('--opt-menor', 'rgba(58, 96, 150, 0.10)'),
    mayor: tok('--opt-mayor', 'rgba(58, 96, 150, 0.27)'),
  };
};
export type ColoresOptica = ReturnType<typeof coloresOptica>;
