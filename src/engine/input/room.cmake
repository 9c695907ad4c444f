game_module(LINKS foundation/text foundation/values)
