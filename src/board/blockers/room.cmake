game_module(LINKS board/matching board/power TESTS board/game)
