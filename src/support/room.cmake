game_module(LINKS boot/configuration boot/di economy/items engine/node engine/web foundation/events foundation/files foundation/records
                  foundation/time persistence/settings persistence/store support/backups
            TESTS boot/lifecycle cloud/client economy/times)
