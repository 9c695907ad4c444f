game_module(LINKS analytics/events boot/di engine/assets engine/canvas engine/host engine/node foundation/console
                  foundation/fibers foundation/flows foundation/log foundation/time ui/languages ui/toolkit/elements
                  ui/toolkit/input ui/toolkit/widgets ui/views/stack ui/views/widgets
            TESTS ui/views/animations ui/views/canvas ui/views/masks)
