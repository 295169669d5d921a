/**
 * Offers a customer's loyalty reward in French; percentReward writes the % sign itself, while
 * amountReward needs the currency inside ${amount}.
 */
export default {
  text: 'Ce client peut profiter de sa fidélité',
  ignore: 'Pas cette fois',
  apply: 'Appliquer',
  detail: {
    customReward: '${name} : ${rewardName}',
    amountReward: '${name} : ${amount} offerts',
    percentReward: '${name} : ${amount} % de remise',
  },
};
