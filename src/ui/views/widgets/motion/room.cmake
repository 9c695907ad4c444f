game_module(LINKS engine/canvas engine/motion engine/node foundation/fibers foundation/time foundation/values
            TESTS ui/views/canvas)
