game_module(LINKS board/goals board/gravity board/spawning TESTS board/game)
