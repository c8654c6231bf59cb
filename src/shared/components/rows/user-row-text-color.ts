export type UserRowTextColor = 'default' | 'blue';
