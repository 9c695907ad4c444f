game_module(LINKS boot/di foundation/fibers foundation/text support/talk
                  ui/languages ui/toolkit/forms ui/toolkit/input ui/toolkit/labels ui/toolkit/lists ui/toolkit/views
                  ui/views/stack)
