-- The network from which another player has sent the parcel; null for all others.
alter table parcel add column household text;
create index parcel_gift on parcel (account, sent) where household is not null;
