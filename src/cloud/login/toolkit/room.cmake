game_module(LINKS boot/di cloud/login engine/assets foundation/console ui/toolkit/input ui/toolkit/labels ui/toolkit/languages
                  ui/views/toolkit ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
