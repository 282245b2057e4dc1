export * from '../../art/tables/heartTriangles';
