game_module(LINKS cloud/content engine/host engine/motion foundation/console foundation/flows ui/flights ui/languages
                  ui/toolkit/input ui/toolkit/labels ui/views/effects ui/views/stack
            TESTS ui/views/animations ui/toolkit/views ui/views/widgets)
