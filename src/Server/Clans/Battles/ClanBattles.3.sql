-- 1 if the person whose result counts has fought against the player who had invited.
alter table clan_battle add column is_told_by_enemy integer not null default 0;
