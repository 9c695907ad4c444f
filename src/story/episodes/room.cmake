game_module(LINKS boot/loading foundation/fibers)
