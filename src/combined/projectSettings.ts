export * from '@/data/store/accounts/memberBuzzSettings.records';
export * from '@/data/store/projects/details.records';
