game_module(LINKS level/session rewards/core)
