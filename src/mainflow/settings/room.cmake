game_module(LINKS boot/configuration boot/di boot/lifecycle cloud/content engine/canvas engine/host foundation/console
                  foundation/fibers foundation/flows foundation/values persistence/device persistence/settings
                  persistence/store ui/languages ui/views/stack ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
