game_module(LINKS foundation/events foundation/fibers foundation/records foundation/time)
