-- Logins through social networks.
create table social_login (
    account integer primary key references account on delete cascade,
    -- The account type of the network, as in account.registration.
    company integer not null,
    -- The user id at the network.
    owner text not null,
    unique (company, owner)
) strict;

-- Tokens with which an installation can sign in again without asking the network.
create table login_token (
    account integer not null references account on delete cascade,
    installation text not null,
    -- The SHA-256 hash of the token.
    token blob not null unique,
    primary key (account, installation)
) strict;
