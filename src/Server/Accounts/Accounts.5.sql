-- The SHA-256 hashes of the logins that have ended on purpose: tokens and e-mail addresses of deleted accounts, and sessions that were replaced by
-- another one. Whatever else is unknown was lost with a part of the database.
create table ended_login (
    hash blob primary key
) strict, without rowid;
