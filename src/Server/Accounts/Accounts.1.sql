create table account (
    id integer primary key autoincrement,
    name text not null,
    -- The name in upper case, so that it is unique regardless of case.
    name_key text not null unique,
    -- The account type; 0 for a guest.
    registration integer not null default 0,
    -- SHA-256 hashes of the guest's token and of the session token.
    token blob unique,
    session blob unique,
    -- The id of the client installation that opened the session.
    installation text not null default '',
    -- The AI player's position on the ladder; null for real players.
    rival integer unique,
    level integer not null default 1,
    rating integer not null default 0,
    language text not null default 'en',
    created integer not null,
    seen integer not null
) strict;

create table save (
    account integer primary key references account on delete cascade,
    document text not null,
    -- Additional data that the client sends with a save: leadership and the defending army.
    extra text not null default '{}',
    saved integer not null
) strict;
