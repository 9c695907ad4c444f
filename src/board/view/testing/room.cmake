game_module(LINKS board/view/goals board/view/highlights boot/lifecycle level/databases level/session
                  ui/views/stack
            TESTS board/view)
