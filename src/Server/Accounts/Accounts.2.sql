-- The faction with which the game began; its creatures join with the first levels.
alter table account add column faction text not null default 'Knights';
