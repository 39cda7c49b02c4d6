/** The code in the address that a provider has returned to, if it answers the request with this state. */
export const codeOfReturn = (url: string, state: string) => {
  const answer = new URLSearchParams(/\?([^#]*)/.exec(url)?.[1]);
  return (answer.get('state') === state && answer.get('code')) || undefined;
};

/** Whether an identity token was made for the request with this nonce. Its signature is for the service to check. */
export const hasNonce = (idToken: string, nonce: string) => {
  try {
    const claims = idToken.split('.')[1]!.replaceAll('-', '+').replaceAll('_', '/');
    return JSON.parse(atob(claims)).nonce === nonce;
  } catch {
    return false;
  }
};
