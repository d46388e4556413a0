-- How an account signs in by e-mail. For a guest it is his own sign-in; for others one in reserve.
create table email_login (
    account integer primary key references account on delete cascade,
    email text not null,
    -- The address without regard to case.
    email_key text not null unique,
    is_reserve integer not null default 0,
    -- Salted hashes (see Passwords); null until a password was used.
    password text,
    -- One that came by letter: it replaces the other one when it is used before this time.
    new_password text,
    new_password_until integer
) strict;

-- When the account's owner wants it to be deleted.
alter table account add column delete_on integer;
