game_module(LINKS engine/canvas engine/motion foundation/fibers foundation/time ui/toolkit ui/toolkit/elements
                  ui/toolkit/labels ui/toolkit/widgets ui/views/effects
            TESTS ui/views/widgets)
