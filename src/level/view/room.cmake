game_module(LINKS boot/di boot/lifecycle engine/canvas level/session ui/toolkit/languages ui/views/elements
            TESTS economy/lives ui/views/animations ui/views/canvas ui/views/widgets)
