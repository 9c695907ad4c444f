game_module(LINKS boot/di engine/host engine/web foundation/fibers foundation/log foundation/text support/talk
                  ui/languages ui/toolkit/forms ui/toolkit/input ui/toolkit/labels ui/toolkit/lists ui/toolkit/views
                  ui/views/stack)
