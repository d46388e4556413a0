-- The match mode, such as "clanDuel".
alter table clan_battle add column mode text not null default 'clanDuel';
