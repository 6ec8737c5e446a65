/**
 * Turns a saved time into a short Spanish phrase: minutes within the last hour, then today or
 * yesterday with the hour, then the date.
 */
const hora = (d: Date): string => d.toLocaleTimeString('es-CO', { hour: '2-digit', minute: '2-digit' });
const medianoche = (d: Date): number => new Date(d.getFullYear(), d.getMonth(), d.getDate()).getTime();

/** When something was saved, in few words: "hace 5 min", "ayer 18:40". */
export function cuandoFue(ms: number, ahora = new Date()): string {
  if (!ms) return 'sin fecha';
  const d = new Date(ms);
  const minutos = Math.round((ahora.getTime() - ms) / 60_000);
  // A clock up to four minutes ahead still counts as now.
  if (minutos < 1 && minutos > -5) return 'hace un momento';
  if (minutos > 0 && minutos < 60) return `hace ${minutos} min`;
  // Calendar days, not stretches of 24 hours.
  const dias = Math.round((medianoche(ahora) - medianoche(d)) / 86_400_000);
  // Saved at 23:30 and read at 00:40, it is 70 minutes old but one midnight back: "ayer 23:30".
  if (dias === 0 || dias === 1) return `${dias < 1 ? 'hoy' : 'ayer'} ${hora(d)}`;
  return `${d.toLocaleDateString('es-CO', { day: 'numeric', month: 'short' })} ${hora(d)}`;
}
