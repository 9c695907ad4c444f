game_module(LINKS board/attacks board/gravity board/matching board/power TESTS board/game)
