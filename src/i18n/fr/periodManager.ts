/**
 * French label for today, in double quotes because of its apostrophe.
 */
export default {
  today: "Aujourd'hui",
};
