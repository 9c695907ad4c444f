game_module(LINKS social/teams)
