game_module(LINKS level/session)
