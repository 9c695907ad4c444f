game_module(LINKS foundation/log foundation/records)
