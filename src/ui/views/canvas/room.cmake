game_module(LINKS cloud/content engine/host engine/motion foundation/console foundation/flows ui/toolkit/input
                  ui/toolkit/labels ui/toolkit/languages
                  ui/views/effects ui/views/stack
            TESTS ui/views/animations ui/views/toolkit ui/views/widgets)
