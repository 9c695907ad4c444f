game_module(LINKS engine/assets engine/canvas engine/node)
