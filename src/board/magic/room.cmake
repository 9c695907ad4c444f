game_module(LINKS board/gravity board/matching board/power TESTS board/game)
