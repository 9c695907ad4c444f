game_module(LINKS boot/di boot/lifecycle engine/canvas foundation/console ui/toolkit/input ui/views/stack
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
