game_module(LINKS engine/node foundation/fibers foundation/time
            TESTS engine/canvas)
