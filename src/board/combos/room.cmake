game_module(LINKS board/magic board/seekers TESTS board/game)
