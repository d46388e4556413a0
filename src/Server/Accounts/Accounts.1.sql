create table account (
    id integer primary key autoincrement,
    name text not null,
    -- The name without regard to case.
    name_key text not null unique,
    -- How its owner signs in; 0 for a guest.
    registration integer not null default 0,
    -- SHA-256 of the guest's token and of the session.
    token blob unique,
    session blob unique,
    -- The installation that opened the session.
    installation text not null default '',
    -- The place of a computer's account on the ladder; null for people.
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
    -- What the client tells beside the save: leadership and the defending army.
    extra text not null default '{}',
    saved integer not null
) strict;
