/** The client library drops the text of every answer with status 500, but a refused sign-up says why in it. */
export const fetchWithReason: typeof fetch = async (input, init) => {
  const answer = await fetch(input, init);
  if (answer.status !== 500 || !String(input).includes('/auth/v1/signup')) return answer;
  return new Response(await answer.text(), {status: 422, headers: {'content-type': 'application/json'}});
};
