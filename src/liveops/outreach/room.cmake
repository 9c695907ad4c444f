game_module(LINKS cloud/sync)
