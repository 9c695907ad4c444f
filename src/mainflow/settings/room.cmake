game_module(LINKS foundation/events)
