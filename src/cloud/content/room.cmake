game_module(LINKS foundation/fibers foundation/log foundation/time)
