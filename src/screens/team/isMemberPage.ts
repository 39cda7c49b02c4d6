import type { Location } from 'react-router';

export const isMemberPage = ({ pathname }: Location) => pathname.includes('member-detail');
