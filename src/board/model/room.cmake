game_module(LINKS board/attacks board/definitions foundation/events foundation/fibers foundation/random foundation/records
            TESTS board/game)
