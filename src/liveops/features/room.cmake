game_module(LINKS analytics/events boot/di boot/lifecycle cloud/requests economy/grants economy/items engine/host
                  foundation/console foundation/events foundation/fibers foundation/flows foundation/records
                  foundation/time persistence/settings persistence/store
            TESTS cloud/client)
