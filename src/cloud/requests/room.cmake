game_module(LINKS foundation/records)
