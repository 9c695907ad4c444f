game_module(LINKS boot/di level/session)
