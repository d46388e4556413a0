-- The result of a live battle for a player who had left it, until his device asks for it.
alter table duel add column answer text;
