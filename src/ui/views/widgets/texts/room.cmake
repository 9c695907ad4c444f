game_module(LINKS engine/canvas engine/motion ui/toolkit/languages ui/views/effects
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
