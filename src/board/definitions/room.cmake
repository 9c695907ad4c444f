game_module(LINKS foundation/log foundation/memory foundation/records)
