export default { shortMinute: '${duration} Min.', shortHour: '${duration} Std.' };
