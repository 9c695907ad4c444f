game_module(LINKS boot/di economy/items level/next persistence/settings)
