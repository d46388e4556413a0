create table exchange_order (
    account integer not null references account on delete cascade,
    type integer not null,
    -- The values of the identity keys.
    identity text not null,
    body text not null,
    -- Null until it is confirmed.
    answer text,
    made integer not null,
    primary key (account, type, identity)
) strict, without rowid;
