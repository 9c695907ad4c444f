game_module(LINKS foundation/fibers foundation/records)
