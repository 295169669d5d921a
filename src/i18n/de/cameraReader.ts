/**
 * Scan label and camera error; browsers open the camera only in a secure context, hence the
 * mention of https.
 */
export default {
  scan: 'Scannen',
  notAllowed:
    'Die Kamera kann nicht benutzt werden. Erlauben Sie sie im Browser; die Adresse der Anwendung muss mit https beginnen.',
};
