game_module(LINKS foundation/values)
