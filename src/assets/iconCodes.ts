export * from '../../art/tables/iconCodes';
