-- The faction that the player started with. Its creatures join him on the first levels.
alter table account add column faction text not null default 'Knights';
