game_module(LINKS economy/items)
