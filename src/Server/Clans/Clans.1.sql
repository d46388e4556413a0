-- Clans of players, and those led by AI players.
create table clan (
    id integer primary key autoincrement,
    name text not null,
    -- The name in upper case, so that it is unique regardless of case.
    name_key text not null unique,
    -- The code of a language, or "--" for any.
    language text not null,
    info text not null default '',
    -- The rating needed to join; entry: the client's ClanEntryType, which tells whether officers must admit new members.
    min_rating integer not null default 0,
    entry integer not null default 0,
    -- The members' total rating when the clan was last opened.
    rating integer not null default 0,
    created integer not null,
    -- The index of an AI clan in the rules; null for players' clans.
    rival integer unique,
    -- The time up to which the actions of AI members are calculated.
    settled integer not null,
    -- The end of the advertisement, and how often it will still be shown.
    ad_until integer not null default 0,
    ad_views integer not null default 0
) strict;

create table clan_member (
    account integer primary key references account on delete cascade,
    clan integer not null references clan on delete cascade,
    -- The client's ClanRole.
    role integer not null,
    joined integer not null,
    -- The id of the first clan event whose chest the member can open.
    first_event integer not null,
    -- The number of pieces that the member has given to others.
    given integer not null default 0
) strict;

create index clan_member_of_clan on clan_member (clan);

-- The members' scores in clan events. They stay with the clan when a member leaves.
create table clan_score (
    clan integer not null references clan on delete cascade,
    event integer not null,
    account integer not null references account on delete cascade,
    stars integer not null default 0,
    -- Wins or kills, depending on the event.
    value integer not null default 0,
    last integer not null,
    primary key (clan, event, account)
) strict, without rowid;
