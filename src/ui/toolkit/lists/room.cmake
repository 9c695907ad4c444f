game_module(LINKS boot/di engine/input foundation/console foundation/fibers foundation/flows ui/toolkit/elements ui/toolkit/input
            TESTS ui/toolkit/widgets ui/views/widgets)
