game_module(LINKS board/elements board/targets TESTS board/game)
