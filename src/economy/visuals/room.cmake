game_module(LINKS boot/lifecycle economy/items economy/lives engine/canvas engine/motion foundation/fibers
                  ui/toolkit ui/toolkit/languages ui/views/stack ui/views/widgets)
