game_module(LINKS analytics/events boot/configuration boot/di economy/grants foundation/console foundation/random
                  liveops/features persistence/store
            TESTS cloud/client)
