-- The extract of a save that profiles, battles and rewards read: see Belongings. The column "extra" of "save" isn't used any more.
create table belongings (
    account integer primary key references account on delete cascade,
    body text not null,
    -- The strength of all creatures, for the ladder.
    strength integer not null
) strict;

create index belongings_strength on belongings (strength);
