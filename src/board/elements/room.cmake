game_module(LINKS board/attacks board/model TESTS board/game)
