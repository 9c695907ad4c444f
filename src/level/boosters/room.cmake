game_module(LINKS foundation/fibers)
