game_module(LINKS board/elements board/matching engine/node TESTS board/game)
