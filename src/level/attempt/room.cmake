game_module(LINKS level/session level/view)
