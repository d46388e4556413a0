-- Invitations to battles of clan mates. The id is that of the chat message.
create table clan_battle (
    message integer primary key references clan_message on delete cascade,
    author integer not null references account on delete cascade,
    made integer not null,
    -- 0: waiting for players, 1: running.
    state integer not null default 0,
    -- JSON lists of player names, set at the start: the author's allies and his enemies.
    ally text not null default '[]',
    enemy text not null default '[]'
) strict;

create index clan_battle_open on clan_battle (state);
