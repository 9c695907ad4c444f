game_module(LINKS boot/di)
