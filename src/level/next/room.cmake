game_module(LINKS boot/di level/databases level/session persistence/settings)
