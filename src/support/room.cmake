game_module(LINKS boot/di economy level/session persistence/settings)
