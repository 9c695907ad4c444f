game_module(LINKS economy level/session persistence/settings)
