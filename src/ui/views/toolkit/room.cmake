game_module(LINKS boot/di foundation/fibers foundation/log)
