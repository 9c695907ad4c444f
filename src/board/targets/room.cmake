game_module(LINKS board/elements board/goals TESTS board/game)
