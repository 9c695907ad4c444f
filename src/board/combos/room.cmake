game_module(LINKS board/magic TESTS board/game)
