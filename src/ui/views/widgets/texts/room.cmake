game_module(LINKS engine/canvas engine/motion ui/languages ui/views/effects ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
