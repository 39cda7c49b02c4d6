export const WhoTab = () => null;
