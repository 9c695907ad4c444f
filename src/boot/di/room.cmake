game_module(LINKS foundation/events foundation/text foundation/time)
