game_module(LINKS foundation/log foundation/memory foundation/threads foundation/time foundation/values)
