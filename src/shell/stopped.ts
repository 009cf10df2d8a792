/** Ends the work of whoever asked, after the user has been told. Nobody catches it. */
export class Stopped extends Error {
  override name = 'Stopped'
}
