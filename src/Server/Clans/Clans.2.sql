-- Who has joined a clan or applied within the last hour, and from which network. The row stays when he leaves.
create table clan_entry (
    clan integer not null references clan on delete cascade,
    account integer not null references account on delete cascade,
    household text not null,
    made integer not null,
    primary key (clan, account)
) strict, without rowid;
