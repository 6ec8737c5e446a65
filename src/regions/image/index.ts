import { Document } from '../../core/documento';
import { registraPegado } from '../../core/entradas';
import { registra } from '../../torv';
import { ImageRegion } from './region';
import { tarjeta } from './tarjeta';

export { ImageRegion } from './region';

// Chosen and without its picture, a region takes the one that is pasted.
registraPegado({
  orden: 10,
  contenido({ img }, { doc }) {
    const [r, ...mas] = doc.selected();
    if (!img || mas.length > 0 || !(r instanceof ImageRegion) || !r.vacia) return false;
    void r.llena(img);
    return true;
  },
});
registra('ImageRegion', ImageRegion);
Document.register('image', ImageRegion, tarjeta);
