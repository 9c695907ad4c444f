game_module(LINKS boot/di economy/items engine/node)
