game_module(LINKS board/model)
