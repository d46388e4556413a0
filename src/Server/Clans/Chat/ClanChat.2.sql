-- In earlier versions, invitations could have any length.
delete from clan_message where length(details) > 10000;
