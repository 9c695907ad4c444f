game_module(LINKS board/view/goals board/view/highlights engine/panels level/databases level/next ui/sounds
                  ui/views/stack
            TESTS board/view)
