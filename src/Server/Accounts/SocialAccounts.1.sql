-- How an account signs in through another company.
create table social_login (
    account integer primary key references account on delete cascade,
    -- The account's "registration".
    company integer not null,
    -- Its owner's number there.
    owner text not null,
    unique (company, owner)
) strict;

-- Lets an installation sign in again without asking the company.
create table login_token (
    account integer not null references account on delete cascade,
    installation text not null,
    -- SHA-256.
    token blob not null unique,
    primary key (account, installation)
) strict;
