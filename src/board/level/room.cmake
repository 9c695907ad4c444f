game_module(LINKS board/model foundation/files TESTS board/game)
