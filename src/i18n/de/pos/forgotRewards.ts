export default {
  text: 'Dieser Kunde hat eine Treueprämie',
  ignore: 'Diesmal nicht',
  apply: 'Anwenden',
  detail: {
    customReward: '${name}: ${rewardName}',
    amountReward: '${name}: ${amount} geschenkt',
    percentReward: '${name}: ${amount} % Rabatt',
  },
};
