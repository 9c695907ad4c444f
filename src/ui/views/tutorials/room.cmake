game_module(LINKS analytics/events boot/configuration boot/di boot/lifecycle engine/canvas engine/input
                  foundation/fibers foundation/log persistence/settings ui/views/canvas ui/views/masks ui/views/stack
                  ui/views/widgets
            TESTS ui/views/animations)
