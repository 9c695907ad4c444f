game_module(LINKS boot/configuration boot/di economy/items engine/web foundation/events foundation/files foundation/records
                  foundation/time level/next persistence/settings persistence/store
            TESTS boot/lifecycle cloud/client)
