-- What a player was shown of an offer. It doesn't change any more, whatever level he reaches meanwhile.
create table offer (
    account integer not null references account on delete cascade,
    id integer not null,
    body text not null,
    -- Null for one that lasts as long as the client counts.
    ends integer,
    -- 0 while it is on, 1 without a purchase, 2 with one.
    state integer not null default 0,
    -- The presents that came with purchases.
    given integer not null default 0,
    primary key (account, id)
) strict, without rowid;
