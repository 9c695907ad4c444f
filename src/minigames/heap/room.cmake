game_module(LINKS engine/models engine/solids foundation/events foundation/random foundation/records foundation/text
                  foundation/values
            TESTS engine/files foundation/files)
