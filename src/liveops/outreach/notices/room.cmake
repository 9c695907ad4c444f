game_module(LINKS boot/di foundation/events persistence/store)
