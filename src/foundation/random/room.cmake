game_module(LINKS foundation/files foundation/log)
