game_module(LINKS analytics/events boot/configuration boot/di boot/lifecycle cloud/requests engine/node engine/web
                  foundation/console foundation/fibers foundation/files foundation/flows persistence/device persistence/store
            TESTS cloud/client)
