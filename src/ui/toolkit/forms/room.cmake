game_module(LINKS engine/canvas foundation/text ui/languages ui/toolkit ui/toolkit/input ui/toolkit/labels
            TESTS ui/toolkit/widgets ui/views/widgets)
