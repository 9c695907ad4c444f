game_module(LINKS boot/di foundation/fibers level/session)
