game_module(LINKS foundation/log foundation/threads foundation/time foundation/values)
