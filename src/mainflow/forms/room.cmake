game_module(LINKS engine/canvas foundation/text ui/toolkit/languages
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
