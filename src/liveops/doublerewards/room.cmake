game_module(LINKS boot/di engine/node)
