game_module(LINKS board/definitions board/systems foundation/events foundation/fibers foundation/random foundation/records
            TESTS board/game)
