game_module(LINKS board/power TESTS board/game)
