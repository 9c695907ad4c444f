game_module(LINKS boot/di engine/canvas foundation/console ui/views/stack ui/views/toolkit
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
