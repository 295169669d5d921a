/*
 * Follows instalments through the till and the customer's file on one tablet. The first test meets
 * the notice about a debt at each place where it should appear, then gives the debt up. The second
 * sells a package in instalments, uses part of it and cancels it. Both share the salon and the
 * tablet, so the second starts from the screen on which the first one ended.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSalon, type Salon, type Tablet } from './salon';
import { addToSale, dayIn, holdCell, openAtWork, openFile, openVisit, save, showDay } from './steps';

let salon: Salon;
let tablet: Tablet;

beforeAll(async () => {
  salon = await openSalon();
  tablet = await openAtWork(salon);
});
afterAll(async () => {
  await tablet?.close();
  await salon?.close();
});

/** Owes the second of three instalments today. */
const DEBTOR = 'Perrine Gauthey';
const tuesday = dayIn(6, 1);

const button = (name: string | RegExp) => tablet.page.getByRole('button', { name }).last();
/**
 * The click waits for the notice, so each call also proves that the notice came; where it fails to
 * appear, the test ends there.
 */
const ignore = () => button('Ignorer').click();

async function chooseCustomer(name: string) {
  const { page } = tablet;
  await page.getByText('Chercher un client').click();
  // The keys go to whatever has the focus after the click, and the first option is taken, so the
  // name has to lead to the right customer.
  await page.keyboard.type(name);
  await page.getByRole('option').first().click();
}

test('whoever owes an instalment is noticed at the visit, when it is cashed and in his file, until it is given up', async () => {
  const { page, errors } = tablet;
  await showDay(page, tuesday);
  await holdCell(page, 'Camille', '14:00');
  await page.getByText('Choisir une prestation').click();
  await page.getByText('Shampoing, coupe et brushing').first().click();
  await chooseCustomer(DEBTOR);
  await ignore();
  await save(page);

  await openVisit(page, DEBTOR);
  await ignore();
  // \s* takes any kind of space between the word and the amount, a non-breaking one or a line
  // break included.
  await button(/encaisser\s*52/i).click();
  await page.getByText('Espèces').waitFor();
  await ignore();
  await button('Retour').click();
  await ignore();
  await button('Retour').click();

  await openFile(page, DEBTOR);
  await button('Voir les échéances').click();
  // This only brings up the question that names the remaining 120 €; the button of the same name
  // below confirms it.
  await page.getByText('Déclarer impayé', { exact: true }).last().click();
  await page.getByText(`${DEBTOR} ne paiera pas les 120 € restants.`).waitFor();
  await button('Déclarer impayé').click();
  await page.getByText('Déclaré impayé').waitFor();
  await openFile(page, DEBTOR);
  await page.getByRole('tab', { name: 'Échéances' }).click();
  await page.getByText('Impayé', { exact: true }).waitFor();
  // A count doesn't wait for anything, so it is read only after "Impayé" has shown that the file
  // is drawn.
  expect(await button('Voir les échéances').count()).toBe(0);
  await button('Retour').click();
  expect(errors).toEqual([]);
});

test('a package of which more was used than paid is not refunded: the rest is collected', async () => {
  const { page, errors } = tablet;
  const nameSeller = async () => {
    await page.getByText('Vendeur').click();
    await page.getByText('Romane', { exact: true }).last().click();
  };
  // Leaves the file in which the first test ended and enters the till from the agenda.
  await page.getByTestId('toolbar-btn-CALENDAR').click();
  await page.getByTestId('toolbar-btn-POS').click();
  await chooseCustomer('Marcellin');
  await addToSale(page, 'Cure', 'Forfait 5 brushings');
  await nameSeller();
  await button(/^encaisser/i).click();
  await page.getByText('Payer en plusieurs fois').click();
  await button('5 fois').click();
  await page.getByText('Espèces', { exact: true }).last().click();
  await button('Valider').click();
  await button('Sans ticket').click();
  await button(/^Ouvrir avec/).click();

  await chooseCustomer('Marcellin');
  await addToSale(page, 'Prestation', 'Brushing cheveux longs');
  await nameSeller();
  // Added after the seller was named, without naming one again.
  await addToSale(page, 'Prestation', 'Brushing cheveux longs');
  await button(/^encaisser/i).click();
  // The brushings are taken from the package, of which more is then used than was paid. That is
  // why the cancellation below asks for 29,00 € instead of giving money back.
  await button('Utiliser la cure').click();
  await button('Sans ticket').click();
  await button('OK').click();

  await openFile(page, 'Marcellin');
  await page.getByRole('tab', { name: 'Échéances' }).click();
  await page.getByText('Voir le ticket', { exact: true }).last().click();
  await button(/^Annuler/).click();
  await page.getByText('Régulariser 29,00 €').waitFor();
  await page.getByText("Retour d'articles").click();
  await button('Régulariser').click();
  // Opened anew, so that the state is read from the file and not from the screen that was just
  // left.
  await openFile(page, 'Marcellin');
  await page.getByRole('tab', { name: 'Échéances' }).click();
  await page.getByText('Annulé', { exact: true }).waitFor();
  expect(errors).toEqual([]);
});
