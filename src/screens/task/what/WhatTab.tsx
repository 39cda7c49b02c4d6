export const WhatTab = () => null;
