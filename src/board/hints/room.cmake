game_module(LINKS board/goals board/spawning TESTS board/game)
