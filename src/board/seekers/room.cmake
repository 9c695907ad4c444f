game_module(LINKS board/power board/targets TESTS board/game)
