game_module(LINKS board/elements board/gravity board/matching engine/node TESTS board/game)
