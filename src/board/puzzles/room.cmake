game_module(LINKS board/physics foundation/files TESTS board/play)
