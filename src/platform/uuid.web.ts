export const randomUUID = () => crypto.randomUUID() as string;
