game_module(LINKS engine/canvas engine/draw/cameras foundation/fibers ui/toolkit/elements ui/toolkit/input
                  ui/toolkit/widgets
            TESTS ui/views/widgets)
