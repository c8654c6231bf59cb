export type FormItemType = 'text' | 'email' | 'phone' | 'password' | 'number' | 'select' | 'textarea' | 'document';
