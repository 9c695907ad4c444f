game_module(LINKS board/gravity board/goals board/magic board/power board/spawning board/targets TESTS board/view)
