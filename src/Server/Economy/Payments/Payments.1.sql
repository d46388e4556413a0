-- Which account a customer of the payment service is: purchases carry no session.
create table payer (
    account integer primary key references account on delete cascade,
    uid text not null unique
) strict;

create table payment (
    id integer primary key autoincrement,
    -- The store's number of the purchase: it brings its goods once.
    token text not null unique,
    account integer not null references account on delete cascade,
    product text not null,
    -- 0 for none.
    offer integer not null,
    diamonds integer not null,
    price integer not null,
    paid integer not null
) strict;

create index payment_account on payment (account, offer);

-- What the next purchase of a product brings, in place of its diamonds.
create table armed_product (
    id integer primary key autoincrement,
    account integer not null references account on delete cascade,
    product text not null,
    offer integer not null,
    random integer not null,
    -- When this account is gone, the buyer gets the goods himself.
    receiver integer not null,
    goods text not null
) strict;

create index armed_product_account on armed_product (account, product);

create table bless_points (
    account integer primary key references account on delete cascade,
    points integer not null
) strict;
