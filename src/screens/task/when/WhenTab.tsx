export const WhenTab = () => null;
