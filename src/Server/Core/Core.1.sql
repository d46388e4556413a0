create table secret (
    name text primary key,
    value text not null
) strict;

-- Small documents of a feature that are only read for one account: Call.Read and Call.Write.
create table record (
    account integer not null references account on delete cascade,
    name text not null,
    period integer not null,
    value text not null,
    primary key (account, name, period)
) strict, without rowid;
