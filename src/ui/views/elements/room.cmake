game_module(LINKS engine/node foundation/fibers)
