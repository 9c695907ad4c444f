game_module(LINKS analytics/events boot/di boot/lifecycle cloud/sync engine/canvas engine/motion foundation/console foundation/flows
                  ui/toolkit ui/toolkit/languages ui/views/stack ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
