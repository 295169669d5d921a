import { openDatabase } from '../databases';

const STORE = 'firebaseLocalStorage';

/** Ends the sign-in where the accounts' client keeps it, when that can't do so itself. */
export async function forgetSignIn(): Promise<void> {
  const database = await openDatabase('firebaseLocalStorageDb');
  const transaction = database.transaction(STORE, 'readwrite');
  transaction.objectStore(STORE).clear();
  await new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
  });
  database.close();
}
