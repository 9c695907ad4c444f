game_module(LINKS economy/grants)
