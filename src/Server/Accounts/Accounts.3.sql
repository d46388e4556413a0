-- E-mail logins. For accounts of type 1 the primary login, for others a reserve one.
create table email_login (
    account integer primary key references account on delete cascade,
    email text not null,
    -- The address in upper case, so that it is unique regardless of case.
    email_key text not null unique,
    is_reserve integer not null default 0,
    -- Salted hashes (see Passwords); null until a password was set.
    password text,
    -- A password sent by e-mail. It replaces the old one if it is used before this time.
    new_password text,
    new_password_until integer
) strict;

-- When the account will be deleted; null if its owner hasn't requested that.
alter table account add column delete_on integer;
