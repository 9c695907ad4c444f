game_module(LINKS engine/canvas foundation/text ui/languages
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
