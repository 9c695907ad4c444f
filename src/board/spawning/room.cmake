game_module(LINKS board/elements board/matching TESTS board/game)
