export type DescriptionHtmlColor = 'default' | 'grey' | 'blue';
