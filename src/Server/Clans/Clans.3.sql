-- The networks from which the current advertisement of a clan was seen.
create table clan_ad_view (
    clan integer not null references clan on delete cascade,
    household text not null,
    primary key (clan, household)
) strict, without rowid;
