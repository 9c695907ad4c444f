game_module(LINKS board/seekers board/elements board/targets TESTS board/game)
