game_module(LINKS board/view/board board/view/highlights boot/di economy/grants engine/canvas engine/motion engine/node level/start
                  ui/languages ui/views/effects ui/views/elements ui/views/masks ui/views/stack
            TESTS board/view economy/items economy/times level/session)
