game_module(LINKS foundation/collections foundation/events foundation/fibers foundation/random foundation/records
                  foundation/text foundation/values
            TESTS foundation/files)
