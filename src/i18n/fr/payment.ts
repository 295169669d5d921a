export default { formatDate: '${day}/${month} à ${hour}:${minute}' };
