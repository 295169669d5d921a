export default { formatDate: '${day}/${month} om ${hour}:${minute}' };
