game_module(LINKS cloud/inbox economy/inbox economy/items economy/lives persistence/store social/teams/cloud)
