game_module(LINKS boot/di engine/canvas foundation/console ui/toolkit/views ui/views/stack
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
