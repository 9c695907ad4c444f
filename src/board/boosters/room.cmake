game_module(LINKS board/hints board/magic board/seekers TESTS board/game)
