game_module(LINKS board/attacks board/elements board/goals board/matching board/regions board/spawning board/targets
            TESTS board/game)
