game_module(LINKS board/level TESTS board/game)
