game_module(LINKS foundation/fibers foundation/random foundation/records)
