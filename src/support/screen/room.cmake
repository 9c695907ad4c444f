game_module(LINKS boot/di cloud/prerequisites engine/assets engine/draw foundation/fibers foundation/text foundation/time
                  support/dialogs support/talk ui/toolkit/forms ui/toolkit/input ui/toolkit/labels ui/toolkit/languages
                  ui/toolkit/lists ui/toolkit/widgets ui/views/stack ui/views/toolkit)
