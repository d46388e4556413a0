-- What the members of a clan read.
create table clan_message (
    id integer primary key autoincrement,
    clan integer not null references clan on delete cascade,
    -- The client's number of the kind.
    kind integer not null,
    -- Null for notices of the system.
    author integer references account on delete cascade,
    -- As it was when he wrote.
    role integer not null,
    body text not null,
    made integer not null,
    -- What only this kind has: a JSON object whose keys the client reads beside the others.
    details text not null
) strict;

create index clan_message_of_clan on clan_message (clan, id);

-- What somebody has asked his clan for. It has the number of its message.
create table clan_request (
    message integer primary key references clan_message on delete cascade,
    account integer not null references account on delete cascade,
    -- The id of a resource or the name of a creature.
    thing text not null,
    total integer not null,
    given integer not null default 0,
    expires integer not null,
    -- When a rival of the clan gives the next piece.
    next_help integer not null,
    -- When whoever asked has taken what was given.
    taken integer
) strict;

create index clan_request_of_account on clan_request (account);

-- Who has given what. It outlives the request, because it counts for the giver's limits.
create table clan_donation (
    id integer primary key autoincrement,
    request integer not null,
    account integer not null references account on delete cascade,
    is_creature integer not null,
    amount integer not null,
    made integer not null
) strict;

create index clan_donation_of_request on clan_donation (request);
create index clan_donation_of_account on clan_donation (account, made);
