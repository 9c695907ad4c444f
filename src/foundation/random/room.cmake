game_module(LINKS foundation/log)
