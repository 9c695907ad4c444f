game_module(LINKS cloud/sync economy/items economy/lives engine/draw level/next persistence/settings support)
