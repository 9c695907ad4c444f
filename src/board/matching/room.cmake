game_module(LINKS board/attacks board/level TESTS board/game)
