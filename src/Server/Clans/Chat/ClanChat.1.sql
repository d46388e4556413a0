-- The messages of the clan chats.
create table clan_message (
    id integer primary key autoincrement,
    clan integer not null references clan on delete cascade,
    -- The message type: ClanMessageKind.
    kind integer not null,
    -- Null for system notices.
    author integer references account on delete cascade,
    -- The author's role when he wrote.
    role integer not null,
    body text not null,
    made integer not null,
    -- A JSON object with the fields of this message type, which the client reads beside the common ones.
    details text not null
) strict;

create index clan_message_of_clan on clan_message (clan, id);

-- Requests for resources or creatures. The id is that of the chat message.
create table clan_request (
    message integer primary key references clan_message on delete cascade,
    account integer not null references account on delete cascade,
    -- The id of a resource or the name of a creature.
    thing text not null,
    total integer not null,
    given integer not null default 0,
    expires integer not null,
    -- When an AI member of the clan gives the next piece.
    next_help integer not null,
    -- When the author has collected what was given; null for an open request.
    taken integer
) strict;

create index clan_request_of_account on clan_request (account);

-- Donations to requests. They are kept after the request has ended, as they count for the donor's limits.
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
