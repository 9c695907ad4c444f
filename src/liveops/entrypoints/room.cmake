game_module(LINKS analytics/events boot/configuration boot/di boot/lifecycle engine/canvas engine/motion
                  foundation/console foundation/flows ui/flights ui/languages ui/toolkit ui/views/stack
                  ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
