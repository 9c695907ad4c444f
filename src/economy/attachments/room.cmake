game_module(LINKS boot/di economy/grants economy/items foundation/flows rewards/core)
