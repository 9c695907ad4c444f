game_module(LINKS boot/lifecycle economy/items economy/lives engine/canvas engine/motion foundation/fibers ui/flights
                  ui/languages ui/toolkit ui/views/stack ui/views/widgets)
