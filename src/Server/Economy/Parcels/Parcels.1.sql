create table parcel (
    -- Never used again: clients remember the numbers of all parcels that they have opened.
    id integer primary key autoincrement,
    account integer not null references account on delete cascade,
    body text not null,
    sent integer not null,
    taken integer
) strict;

create index parcel_waiting on parcel (account) where taken is null;
