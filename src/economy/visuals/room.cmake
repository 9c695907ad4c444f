game_module(LINKS boot/lifecycle economy/items economy/lives engine/canvas foundation/fibers ui/toolkit/languages
                  ui/views/stack ui/views/widgets)
