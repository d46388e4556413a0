-- 1 while a player who had left a live battle before its end hasn't been told about his defeat.
alter table duel add column missed integer not null default 0;
