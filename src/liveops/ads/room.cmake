game_module(LINKS engine/node)
