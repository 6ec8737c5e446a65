/** What this module refuses; the message is the Spanish sentence that the student reads. */
export class RiemannError extends Error {
  override name = 'RiemannError';
}
