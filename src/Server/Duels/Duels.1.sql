-- Every duel of a person, live or against a recorded army. Its result counts once.
create table duel (
    id integer primary key autoincrement,
    account integer not null references account on delete cascade,
    -- The opponent's account; 0 for nobody's.
    enemy integer not null,
    mode text not null,
    live integer not null,
    begun integer not null,
    -- Null as long as nobody knows how it has ended.
    settled integer,
    won integer not null default 0,
    delta integer not null default 0
) strict;

create index duel_of_account on duel (account, settled);
