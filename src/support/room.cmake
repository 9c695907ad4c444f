game_module(LINKS economy/items level/next persistence/settings)
