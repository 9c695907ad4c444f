game_module(LINKS boot/di boot/lifecycle engine/canvas engine/images foundation/fibers
            TESTS ui/views/canvas)
