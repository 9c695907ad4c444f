game_module(LINKS board/matching)
