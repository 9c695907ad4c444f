game_module(LINKS board/regions engine/physics foundation/files TESTS board/play)
