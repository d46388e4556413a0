-- What players have gained in a period, for ladders: "prestige" of the arena, "hunt".
create table standing (
    account integer not null references account on delete cascade,
    kind text not null,
    period integer not null,
    points integer not null,
    primary key (account, kind, period)
) strict, without rowid;

create index standing_of_period on standing (kind, period, points);

-- Seasons that are over, and how the players have ended them.
create table season (
    id integer primary key
) strict;

create table season_result (
    account integer not null references account on delete cascade,
    season integer not null references season,
    rating integer not null,
    duels integer not null,
    rewarded integer not null default 0,
    primary key (account, season)
) strict, without rowid;
