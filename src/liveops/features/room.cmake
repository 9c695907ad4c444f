game_module(LINKS foundation/events foundation/flows)
