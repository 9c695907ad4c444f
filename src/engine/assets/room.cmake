game_module(LINKS engine/files engine/node)
