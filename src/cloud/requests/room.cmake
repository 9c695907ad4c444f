game_module(LINKS foundation/events foundation/fibers foundation/files foundation/records)
