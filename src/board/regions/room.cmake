game_module(LINKS board/gravity board/magic board/power board/spawning board/targets TESTS board/game)
