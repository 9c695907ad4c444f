game_module(LINKS board/definitions foundation/events foundation/fibers foundation/random foundation/records
            TESTS board/game)
