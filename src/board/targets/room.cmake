game_module(LINKS board/blockers board/elements board/goals board/gravity TESTS board/game)
