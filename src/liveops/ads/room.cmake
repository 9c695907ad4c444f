game_module(LINKS boot/di economy/grants engine/node foundation/fibers)
