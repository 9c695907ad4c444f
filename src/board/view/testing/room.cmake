game_module(LINKS board/view/goals board/view/highlights boot/lifecycle level/databases level/next
                  ui/views/stack
            TESTS board/view)
