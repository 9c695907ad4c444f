game_module(LINKS board/model TESTS board/game)
