game_module(LINKS boot/configuration economy/items economy/lives engine/draw level/next persistence/settings support)
