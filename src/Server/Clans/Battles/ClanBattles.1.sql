-- Invitations of clan mates to a battle. Each has the number of its message.
create table clan_battle (
    message integer primary key references clan_message on delete cascade,
    author integer not null references account on delete cascade,
    made integer not null,
    -- 0 waits for others, 1 is fought.
    state integer not null default 0,
    -- Who fights, once it has begun: the names beside the author and those against him.
    ally text not null default '[]',
    enemy text not null default '[]'
) strict;

create index clan_battle_open on clan_battle (state);
