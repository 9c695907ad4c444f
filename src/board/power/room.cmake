game_module(LINKS board/matching TESTS board/game)
