game_module(LINKS foundation/records foundation/values
            TESTS foundation/files)
