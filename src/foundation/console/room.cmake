game_module(LINKS foundation/fibers foundation/files foundation/records)
