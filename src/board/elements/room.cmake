game_module(LINKS board/attacks board/matching TESTS board/game)
