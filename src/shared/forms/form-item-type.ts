export type FormItemType = 'text' | 'number' | 'select' | 'textarea' | 'document';
