export default {
  chargeIsUnknown: 'De betaaldienst heeft niet geantwoord: het is niet bekend wat al online betaald is.',
  oneCardForEachSale: 'Deze verkoop bevat al een afspraak die met een kaart geboekt is. Reken de andere apart af.',
  failed: 'De verkoop kon niet worden opgeslagen. Probeer het opnieuw.',
  notKept: 'Het geheugen van de tablet is vol: de verkoop is niet opgeslagen.',
  orderIsClosed: 'Deze bestelling is al overhandigd of intussen geannuleerd.',
  orderIsInHand:
    'Deze bestelling wordt op dit moment op een andere tablet verwerkt. Probeer het over twee minuten opnieuw.',
  orderIsUnknown:
    'De server heeft niet geantwoord: het is niet bekend of deze bestelling nog openstaat. Probeer het opnieuw.',
  packageIsInHand:
    'Dit pakket wordt op dit moment op een andere tablet gebruikt. Probeer het over twee minuten opnieuw.',
  packageIsSpent: 'Het pakket werd intussen gebruikt en volstaat niet meer. Verwijder het en kies een andere betaling.',
  rewardIsSpent: 'De beloning werd intussen gebruikt. Verwijder ze uit de verkoop.',
  soldElsewhere: 'Een andere tablet heeft het ticket van deze afspraak gemaakt, met deze kaartbetaling.',
  visitIsAlsoCharged:
    'Een afspraak die hier is afgerekend, werd op een andere tablet ook online aangerekend. Annuleer dit ticket en reken de afspraak opnieuw af: deze betaling staat er dan bij.',
  visitIsCashed: 'Deze afspraak is al afgerekend.',
  visitIsCashedTwice:
    'Een afspraak is twee keer afgerekend, op twee tablets. Een van de twee tickets moet worden geannuleerd en aan de klant terugbetaald.',
  visitIsInHand:
    'Deze afspraak wordt op dit moment op een andere tablet afgerekend. Probeer het over twee minuten opnieuw.',
  visitIsPaidByCard:
    'Een kaart heeft deze afspraak al op een andere tablet betaald. Ga terug en reken ze opnieuw af: deze betaling staat er dan bij.',
  visitIsReplaced:
    'Deze afspraak is intussen in de agenda gewijzigd. Verwijder ze uit de verkoop en reken ze opnieuw af.',
  voucherIsInHand:
    'Deze cadeaubon wordt op dit moment op een andere tablet gebruikt. Probeer het over twee minuten opnieuw.',
  voucherIsSpent:
    'De cadeaubon werd intussen gebruikt en volstaat niet meer. Verwijder hem en kies een andere betaling.',
};
