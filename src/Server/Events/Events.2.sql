-- A patrol goes on without its invitation in the chat, without its clan, and without the account of its leader.
create table new_team (
    id integer primary key autoincrement,
    clan integer not null,
    -- The number of the event.
    event integer not null,
    leader integer not null,
    begun integer not null,
    -- Null while members can still join.
    started integer,
    -- The points that the team has to reach together.
    need integer not null,
    -- The diamonds that the leader has paid.
    price integer not null,
    -- The invitation in the chat.
    message integer not null
) strict;

create table new_team_member (
    team integer not null references new_team on delete cascade,
    account integer not null references account on delete cascade,
    joined integer not null,
    -- When he has left or was excluded; null for who is in the team.
    gone integer,
    -- The points of a person; those of AI players depend on the time.
    points integer not null default 0,
    primary key (team, account)
) strict, without rowid;

insert into new_team select * from clan_team;
insert into new_team_member select * from clan_team_member;
drop table clan_team_member;
drop table clan_team;
alter table new_team rename to clan_team;
alter table new_team_member rename to clan_team_member;
create index clan_team_of_clan on clan_team (clan, event);
create index clan_team_member_account on clan_team_member (account);
