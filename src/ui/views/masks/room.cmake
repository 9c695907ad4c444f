game_module(LINKS boot/di boot/lifecycle engine/canvas engine/images foundation/fibers ui/flights ui/toolkit
            TESTS cloud/content ui/views/animations ui/views/canvas ui/views/stack ui/views/widgets)
