game_module(LINKS cloud/client social/teams)
