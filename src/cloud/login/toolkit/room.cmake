game_module(LINKS boot/di cloud/login engine/assets foundation/console ui/languages ui/toolkit/input ui/toolkit/labels
                  ui/toolkit/views ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
