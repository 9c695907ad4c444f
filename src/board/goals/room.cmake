game_module(LINKS board/blockers board/elements board/gravity board/matching TESTS board/game)
