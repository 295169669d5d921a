export default {
  text: 'Deze klant heeft recht op een beloning',
  ignore: 'Deze keer niet',
  apply: 'Gebruiken',
  detail: {
    customReward: '${name}: ${rewardName}',
    amountReward: '${name}: ${amount} cadeau',
    percentReward: '${name}: ${amount}% korting',
  },
};
