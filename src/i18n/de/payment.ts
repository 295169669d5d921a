export default { formatDate: '${day}.${month}. um ${hour}:${minute}' };
