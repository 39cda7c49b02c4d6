export const showAlert = (message: string) => alert(message);
