game_module(LINKS boot/di economy/items engine/node foundation/fibers foundation/random foundation/time
            TESTS economy/lives)
