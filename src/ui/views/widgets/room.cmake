game_module(LINKS boot/lifecycle engine/canvas engine/host engine/motion foundation/files ui/toolkit/languages
            TESTS ui/views/animations ui/views/canvas)
