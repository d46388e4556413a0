-- What the author has received of a request: with "Take it", and what was given later by raven.
alter table clan_request add column collected integer not null default 0;
update clan_request set collected = given where taken is not null;
-- In earlier versions, a request ended when its author collected something.
update clan_request set expires = taken where taken < expires;
create index clan_request_collected on clan_request (taken) where taken is not null;
