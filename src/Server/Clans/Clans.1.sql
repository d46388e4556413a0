-- Clans of people, and those that rivals lead.
create table clan (
    id integer primary key autoincrement,
    name text not null,
    -- The name without regard to case.
    name_key text not null unique,
    -- The code of a language, or "--" for any.
    language text not null,
    info text not null default '',
    -- What a player needs to join, and whether officers admit him: the client's ClanEntryType.
    min_rating integer not null default 0,
    entry integer not null default 0,
    -- Of the members together, as it was when somebody last looked.
    rating integer not null default 0,
    created integer not null,
    -- The place of a clan of rivals in the rules; null for people's.
    rival integer unique,
    -- Up to when it is known what its rivals have done.
    settled integer not null,
    -- The advertisement: its end, and how often it will still be seen.
    ad_until integer not null default 0,
    ad_views integer not null default 0
) strict;

create table clan_member (
    account integer primary key references account on delete cascade,
    clan integer not null references clan on delete cascade,
    -- The client's ClanRole.
    role integer not null,
    joined integer not null,
    -- The first event whose chest is his as well.
    first_event integer not null,
    -- The pieces that he has given to others.
    given integer not null default 0
) strict;

create index clan_member_of_clan on clan_member (clan);

-- What somebody has done for his clan during an event. It stays with the clan when he leaves.
create table clan_score (
    clan integer not null references clan on delete cascade,
    event integer not null,
    account integer not null references account on delete cascade,
    stars integer not null default 0,
    -- Battles won or stacks killed, whichever the event counts.
    value integer not null default 0,
    last integer not null,
    primary key (clan, event, account)
) strict, without rowid;
