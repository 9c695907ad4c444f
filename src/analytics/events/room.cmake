game_module(LINKS foundation/events foundation/records foundation/time)
