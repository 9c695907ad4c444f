game_module(LINKS boot/di engine/host engine/web foundation/fibers foundation/log foundation/text support/talk ui/toolkit/forms
                  ui/toolkit/input ui/toolkit/labels ui/toolkit/languages ui/toolkit/lists ui/views/stack ui/views/toolkit)
