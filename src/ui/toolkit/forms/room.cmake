game_module(LINKS engine/canvas foundation/text ui/toolkit ui/toolkit/input ui/toolkit/labels ui/toolkit/languages
            TESTS ui/toolkit/widgets ui/views/widgets)
