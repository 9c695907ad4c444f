game_module(LINKS board/elements board/goals board/gravity TESTS board/game)
