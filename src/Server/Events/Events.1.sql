-- Teams of clan mates for the main event.
create table clan_team (
    id integer primary key autoincrement,
    clan integer not null references clan on delete cascade,
    -- The number of the event.
    event integer not null,
    leader integer not null references account on delete cascade,
    begun integer not null,
    -- Null while members can still join.
    started integer,
    -- The points that the team has to reach together.
    need integer not null,
    -- The diamonds that the leader has paid.
    price integer not null,
    -- The invitation in the chat.
    message integer not null references clan_message on delete cascade
) strict;

create index clan_team_of_clan on clan_team (clan, event);

create table clan_team_member (
    team integer not null references clan_team on delete cascade,
    account integer not null references account on delete cascade,
    joined integer not null,
    -- When he has left or was excluded; null for who is in the team.
    gone integer,
    -- What he has reached; rivals have theirs by the clock.
    points integer not null default 0,
    primary key (team, account)
) strict, without rowid;

create index clan_team_member_account on clan_team_member (account);
