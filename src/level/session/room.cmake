game_module(LINKS boot/di engine/node foundation/fibers foundation/random foundation/time TESTS economy/lives)
