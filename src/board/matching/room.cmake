game_module(LINKS board/attacks board/gravity board/level TESTS board/game)
