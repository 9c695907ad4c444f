game_module(LINKS engine/physics foundation/events foundation/records foundation/text foundation/values
            TESTS foundation/files foundation/random)
