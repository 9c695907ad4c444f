game_module(LINKS boot/di economy/visuals foundation/fibers)
