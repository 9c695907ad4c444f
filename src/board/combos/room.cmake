game_module(LINKS board/seekers board/magic TESTS board/game)
