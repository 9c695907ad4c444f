game_module(LINKS board/view/board board/view/highlights boot/di engine/canvas engine/input engine/motion
                  ui/languages ui/views/masks ui/views/stack
            TESTS board/view ui/views/canvas)
