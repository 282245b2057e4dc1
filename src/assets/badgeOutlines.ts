export * from '../../art/tables/badgeOutlines';
