game_module(LINKS board/view/goals boot/di boot/lifecycle engine/canvas level/context level/session level/start
                  level/widgets story/locations ui/languages ui/toolkit ui/views/effects ui/views/elements
                  ui/views/stack
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
