game_module(LINKS foundation/text foundation/time foundation/values)
